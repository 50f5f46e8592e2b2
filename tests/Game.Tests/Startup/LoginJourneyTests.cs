using System.Net;
using System.Net.Sockets;
using Pimm.Core;
using Pimm.Core.Net;
using Pimm.Engine.Ui;
using Pimm.Game.Base;
using Pimm.Game.Guide;
using Pimm.Game.Player;
using Pimm.Game.Screens.Hall;
using Pimm.Game.Startup;
using Pimm.LocalServer;

namespace Pimm.Game.Tests.Startup;

public sealed class LoginJourneyTests : JourneyTest
{
    [Fact]
    public void A_new_player_chooses_a_login_and_a_name_and_is_known_from_then_on()
    {
        StartGame();
        Play("""
            wait Guest
            wait no Social
            click Guest
            wait SetNameMessageBox
            type Name "Rosie"
            click Ok
            wait no SetNameMessageBox
            expect NickName "Rosie"
            expect Gold "1,000"
            wait no NetTips
            """);
        var account = Preferences.GetString(LocalConstKey.UserUUID);

        StartGame();
        Play("""
            wait Slider
            expect NickName "Rosie"
            """);
        Assert.Equal(account, Preferences.GetString(LocalConstKey.UserUUID));
        Assert.DoesNotContain(Faults, fault => fault.Contains("Exception"));
    }

    [Fact]
    public void The_first_picture_lies_over_the_hall_until_the_home_stands_and_lets_clicks_through()
    {
        Launch.Account = "Rusty";
        StartGame();
        Until(() => UILogin.GetInstanceWithoutCreate() is { } hall && hall.Object.GetBelow<Curtain>().Exists());
        Assert.False(TileMapEditorManager.GetInstance().BaseHandler.Exists());
        Assert.Empty(World.First<Curtain>()!.Object.GetAllBelow<HitArea>());
        Until(() => !World.First<Curtain>().Exists());
        Assert.True(TileMapEditorManager.GetInstance().BaseHandler.Exists());
    }

    [Fact]
    public void Nobody_leads_a_new_player_who_knows_the_game()
    {
        StartGame();
        Play("""
            wait Guest
            click Guest
            wait SetNameMessageBox
            click Skip
            type Name "Rosie"
            click Ok
            expect NickName "Rosie"
            wait no NetTips
            wait 3
            """);
        Assert.Equal((GuideManager.AllGuides, true), Guides());

        StartGame();
        Play("""
            expect NickName "Rosie"
            wait 3
            """);
        Assert.Equal((GuideManager.AllGuides, true), Guides());

        static (int, bool) Guides() => (GameManager.GetInstance().GetActor()!.GetPlayInfoData()!.mGuideStep, GuideManager.GetInstance().IsIdle);
    }

    [Fact]
    public void Nobody_leads_who_says_at_the_start_that_he_knows_the_game_whoever_keeps_the_server()
    {
        StartServer(options => options with { KnownGuides = 0 });
        (Launch.Account, Launch.IsSeasoned) = ("Rusty", true);
        StartGame();
        Play("""
            expect NickName "Rusty"
            wait no NetTips
            """);
        Assert.Equal(GuideManager.AllGuides, GameManager.GetInstance().GetActor()!.GetPlayInfoData()!.mGuideStep);
    }

    [Fact]
    public void Who_starts_the_program_with_a_name_that_nobody_may_have_comes_in_and_chooses_another()
    {
        Launch.Account = "Badminton";
        StartGame();
        Play("wait SetNameMessageBox");
    }

    [Fact]
    public void Who_has_played_on_a_friends_server_finds_the_own_island_at_home_and_knows_whose_disk_is_full()
    {
        const string Begin = """
            wait Guest
            click Guest
            wait SetNameMessageBox
            type Name "{0}"
            click Ok
            wait no SetNameMessageBox
            expect NickName "{0}"
            wait no NetTips
            """;
        var friends = Path.Combine(ServerData, "friends");
        Folders.Data = Path.Combine(ServerData, "player");
        Go(ServerData, Begin.Replace("{0}", "Rosie"));
        Go(friends, Begin.Replace("{0}", "Guesty"));
        Go(ServerData, "wait Slider\nexpect NickName \"Rosie\"");
        HearOfFullDisk("This computer's disk is full. Make room, then go on.");
        Go(friends, "wait Slider\nexpect NickName \"Guesty\"");
        HearOfFullDisk("Your friend's disk is full. Ask for some room, then go on.");

        void Go(string server, string script)
        {
            StartServer(options => options with { DataFolder = server });
            RestartGame(isKilled: false);
            Launch.OwnServer = LastingName.Read(ServerData);
            StartGame();
            Play(script);
        }

        void HearOfFullDisk(string tip)
        {
            PBNetworkWrapper.OnRecvLocalPackage(new() { iCmd = GAMECMD.CMD_ERROR_MSG, scErrorMsg = new() { iErrorCode = ErrorCode.en_ErrorCode_DiskFull } });
            Play($"expect SampleTips \"{tip}\"");
        }
    }

    [Fact]
    public void A_lost_connection_is_told_and_comes_back_by_itself()
    {
        EnterHall();
        var player = GameManager.GetInstance().GetActor();
        StopServer();
        Play("""
            expect SampleTips "The connection is gone"
            wait 6
            """);

        // Whatever is pressed meanwhile would be lost.
        for (var frame = 0; frame < 500; frame++)
        {
            Host.Frame();
            Assert.NotNull(World.Find("NetTips"));
        }

        StartServer();
        Play("wait no SampleTips");
        Until(() => PBNetworkWrapper.GetSocketState() == SocketState.Connected);
        Play("wait no NetTips");
        Assert.Same(player, GameManager.GetInstance().GetActor());
    }

    [Fact]
    public void A_server_that_takes_connections_and_says_nothing_is_not_waited_for_for_ever()
    {
        EnterHall();
        var login = LoginManager.GetInstance();
        StopServer();
        using var silent = new TcpListener(IPAddress.Loopback, login.GetRSPort(login.mZones[0]));
        silent.Start();
        Until(() => login.mLoginState == enLoginState.enLoginState_QueryingRs);
        Play("""
            wait no SampleTips
            wait 10
            expect SampleTips "The connection is gone"
            """);
    }

    /// <summary>As a tunnel does whose server has ended.</summary>
    [Fact]
    public void A_way_that_drops_each_connection_is_tried_every_few_seconds_only()
    {
        EnterHall();
        var login = LoginManager.GetInstance();
        StopServer();
        using var tunnel = new TcpListener(IPAddress.Loopback, login.GetRSPort(login.mZones[0]));
        tunnel.Start();
        var began = Clock.RealNow;
        for (var tries = 0; tries < 3; tries++)
        {
            Until(tunnel.Pending);
            using var connection = tunnel.AcceptSocket();
            Until(() => PBNetworkWrapper.GetSocketState() == SocketState.Connected);
            Host.Frame();
        }

        Assert.True(Clock.RealNow - began > 8);
    }

    [Fact]
    public void Whoever_has_logged_in_elsewhere_is_told_and_stays_out()
    {
        EnterHall();
        using var elsewhere = LogInElsewhere();
        Play("expect MessageBox \"Somebody else has logged in\"");
        Play("wait 12");
        Device.Paused.Tell(1000);
        Play("wait 2");
        Assert.Equal(SocketState.Lost, PBNetworkWrapper.GetSocketState());
        Play("click \"All right\"");
        Until(() => Device.IsQuitting);
    }

    [Fact]
    public void Without_a_server_the_start_goes_on_trying()
    {
        StopServer();
        StartGame();
        Play("expect MessageBox \"Nobody answers\"");
        StartServer();
        Play("""
            wait Guest
            wait no MessageBox
            """);
    }

    [Fact]
    public void Who_finds_no_game_server_at_the_login_is_told_once_and_may_try_again()
    {
        StartGame();
        Play("wait Guest");
        StopServer();
        Play("""
            click Guest
            expect SampleTips "The game server doesn't answer"
            wait no SampleTips
            """);
        StartServer();
        Play("""
            click Guest
            wait SetNameMessageBox
            """);
    }

    [Fact]
    public void Maintenance_comes_before_an_update_and_both_end_the_start()
    {
        StartServer(options => options with { MinVersion = "9.0.0.0" });
        var maintenance = Path.Combine(ServerData, "maintenance.txt");
        File.WriteAllText(maintenance, "");
        StartGame();
        Play("expect MessageBox \"The servers are being polished\"");

        File.Delete(maintenance);
        StartGame();
        Play("""
            click "Get it"
            expect MessageBox "There is a new version"
            click "No"
            """);
        Until(() => Device.IsQuitting);
    }

    [Fact]
    public void A_refused_login_brings_the_choices_back()
    {
        EnterHall();
        var account = Preferences.GetString(LocalConstKey.UserUUID);
        Secrets.Set($"LoginToken {account}", "not the one that was handed out");
        StartGame();
        Play("""
            expect SampleTips "That login doesn't work"
            wait Guest
            """);
    }

    [Fact]
    public void A_login_that_is_refused_after_a_lost_connection_leads_from_the_hall_to_the_choices()
    {
        EnterHall();
        Secrets.Set($"LoginToken {Preferences.GetString(LocalConstKey.UserUUID)}", "not the one that was handed out");
        ZqNetworkManager.GiveUp();
        Play("""
            expect MessageBox "That login doesn't work"
            click "All right"
            wait Guest
            """);
    }

    [Fact]
    public void Somebody_else_can_log_in_and_the_first_player_comes_back()
    {
        // A name that was copied from elsewhere can hold what nobody sees.
        const char Unseen = '\u3164';
        EnterHall();
        Play($"""
            click Player
            wait 0.5
            click BtnSetting
            click Logout
            click SomebodyNew
            wait SetNameMessageBox
            type Name "Mo{Unseen}ss"
            click Ok
            expect SampleTips "That name can't be used"
            type Name "Moss"
            click Ok
            expect NickName "Moss"
            click Player
            wait 0.5
            click BtnSetting
            click Logout
            click "Rusty"
            expect NickName "Rusty"
            """);
    }

    /// <summary>The first lessons show nobody the way to log out.</summary>
    [Fact]
    public void Whoever_leaves_in_his_first_lessons_keeps_the_others_neither_from_their_games_nor_from_what_they_have_chosen()
    {
        StartServer(options => options with { KnownGuides = 0 });
        Launch.IsSeasoned = true;
        EnterHall();
        Launch.IsSeasoned = false;
        Play("""
            click Player
            wait 0.5
            click BtnSetting
            click OnTop
            click Logout
            click SomebodyNew
            wait SetNameMessageBox
            type Name "Moss"
            click Ok
            wait Anywhere
            """);
        StartGame();
        Play("""
            expect LastGuest "Moss"
            click "Rusty"
            expect NickName "Rusty"
            """);
        Assert.True(TileMapEditorManager.s_MustOverlapCombine);
    }
}
