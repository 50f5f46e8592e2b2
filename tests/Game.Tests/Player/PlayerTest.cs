using System.Globalization;
using Pimm.Core.Events;
using Pimm.Core.Net;
using Pimm.Game.Player;
using Pimm.Game.Tests.Config;

namespace Pimm.Game.Tests.Player;

/// <summary>A player who is logged in, with a server of hand-made replies.</summary>
public abstract class PlayerTest : TableTest
{
    /// <summary>Events of the bus since the last <see cref="Receive"/>.</summary>
    protected List<(GlobalEventDef Id, object? Args)> Events { get; } = [];

    /// <summary>The commands of all requests since the last <see cref="Receive"/>, once <see cref="CatchRequests"/> was called.</summary>
    protected List<CSMessage> Sent { get; } = [];

    protected Actor Me { get; private set; } = null!;

    protected TankSystem Heroes => Me.GetSubSystem<TankSystem>()!;

    protected PlayInfoData Profile => Me.GetPlayInfoData()!;

    /// <summary>Logs in with these tables.</summary>
    protected void Begin(params (string Name, string Csv)[] tables)
    {
        Load(tables);
        Engine.Preferences.Set("UserUUID", "me");
        Me = LogIn();
        Profile.mUUID = "me";
        foreach (var id in Enum.GetValues<GlobalEventDef>())
        {
            GlobalEventManager.GetInstance().SubscribeEvent(id, (_, args) => Events.Add((id, args)));
        }
    }

    protected void CatchRequests() => PBNetworkWrapper.FindLocalRoom = () => new Room(Sent);

    /// <summary>Lets the server say something.</summary>
    protected void Receive(SCMessage message)
    {
        Events.Clear();
        Sent.Clear();
        PBNetworkWrapper.OnRecvLocalPackage(message);
        Assert.DoesNotContain(Faults, fault => fault.Contains("Deserialize fail"));
    }

    protected void ReceiveAssets(AccountAssets assets) =>
        Receive(new() { iCmd = GAMECMD.CMD_QUERY_ASSETS, scQueryAssets = new() { assets = assets } });

    /// <summary>The payload of the one event with this id.</summary>
    protected T Event<T>(GlobalEventDef id) => Assert.IsType<T>(Assert.Single(Events, fired => fired.Id == id && fired.Args is not null).Args);

    protected bool Fired(GlobalEventDef id) => Events.Exists(fired => fired.Id == id);

    protected string SentCommands() => string.Join(' ', Sent.Select(request => ((int)request.iCmd).ToString(CultureInfo.InvariantCulture)));

    /// <summary>Assets with heroes, each written as "tank" or "tank locked".</summary>
    protected static AccountAssets Assets(params string[] heroes)
    {
        var assets = new AccountAssets();
        assets.szTankList.AddRange(heroes.Select(hero => new TankInfo
        {
            iTankID = int.Parse(hero.Split(' ')[0], CultureInfo.InvariantCulture),
            bisLock = hero.EndsWith("locked", StringComparison.Ordinal),
            iHealthLv = 1,
        }));
        return assets;
    }

    private sealed class Room(List<CSMessage> sent) : ILocalRoom
    {
        public void onMessage(OrvMessage message) => sent.Add((CSMessage)message.pMsgDataBuff!);
    }
}
