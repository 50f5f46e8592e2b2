using Pimm.Core;
using Pimm.Core.Events;
using Pimm.Core.Net;
using Pimm.Game.Player;
using Pimm.Game.Startup;
using Pimm.Game.Tests.Startup;

namespace Pimm.Game.Tests.Screens;

/// <summary>A player whose store knows them.</summary>
public sealed class SettingsTests : JourneyTest
{
    private readonly Store _store = new();

    public SettingsTests()
    {
        SignInServices.Current = _store;
        EnterHall();
        Play("""
            click Player
            wait 0.5
            click BtnSetting
            click BtnStoreAccount
            wait MessageBox
            """);
    }

    private static string Known =>
        $"{LoginManager.GetInstance().mSSOUserID}|{Preferences.GetString(LocalConstKey.SSOUserID)}|{Secrets.Get(LocalConstKey.SSOToken)}";

    [Fact]
    public void Nobody_is_somebody_else_before_the_server_has_agreed()
    {
        Assert.Equal("||", Known);
        Play("""
            click "Cancel"
            wait no MessageBox
            click BtnStoreAccount
            click "Continue"
            expect SampleTips "couldn't be linked"
            """);
        Assert.Equal("||", Known);
    }

    [Fact]
    public void Who_is_linked_stays_so_until_the_server_lets_go()
    {
        var requests = new Requests();
        PBNetworkWrapper.FindLocalRoom = () => requests;
        Play("click \"Continue\"");
        Answer(0);
        Assert.Equal("me@store|me@store|proof", Known);

        LoginManager.GetInstance().LogoutToStart();
        Assert.Equal("||", Known);
        Assert.Equal("google", _store.Left);
    }

    [Fact]
    public void The_server_keeps_the_flag_that_a_player_chooses_and_all_else_of_him()
    {
        Play("""
            click "Cancel"
            click BtnFlag
            click CollectionFlagItem
            wait no Flags
            wait OwnFlag
            click BtnFlag
            click BtnNoFlag
            wait no OwnFlag
            """);
        Assert.Equal(("*", "Rusty"), (Preferences.GetString(LocalConstKey.Country), Preferences.GetString(LocalConstKey.NickName)));
    }

    private void Answer(int result)
    {
        GlobalEventManager.GetInstance().SetEvent(
            GlobalEventDef.EVENT_GLOBAL_CMD_DO_BINDACCOUNT, new EventArgs_BindAccountInfo(null, new CMD_DO_BINDACCOUNT_SC { iResult = result }));
        Host.Frame();
    }

    private sealed class Store : ISignInService
    {
        public string Left { get; private set; } = "";

        public bool Has(string provider) => provider == "google";

        public Task<SignInAnswer?> SignIn(string provider) => Task.FromResult<SignInAnswer?>(new("me@store", "proof"));

        public void SignOut(string provider) => Left = provider;
    }

    /// <summary>Keeps them from the server, which would refuse.</summary>
    private sealed class Requests : ILocalRoom
    {
        public void onMessage(OrvMessage pMessage)
        {
        }
    }
}
