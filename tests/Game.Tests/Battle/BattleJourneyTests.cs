using Pimm.Game.Hud;
using System.Runtime.CompilerServices;
using Pimm.Core;
using Pimm.Core.Net;
using Pimm.Game.Actors;
using Pimm.Game.Base;
using Pimm.Game.Config;
using Pimm.Game.Player;
using Pimm.Game.Screens.Hall;
using Pimm.Game.Screens.WorldMap;
using Pimm.Game.Startup;
using Pimm.Game.Tests.Startup;

namespace Pimm.Game.Tests.Battle;

/// <summary>From the hall into a battle in the real room, and back with what it has brought.</summary>
public sealed class BattleJourneyTests : JourneyTest
{
    public BattleJourneyTests() => StartServer(options => options with { Time = new GameTime() });

    [Fact]
    public void A_new_player_fights_the_first_level_and_is_back_in_the_hall_with_what_it_brought()
    {
        StartNew();
        var gold = Player.mGold;
        var result = Fight();
        Assert.True(CurrentGame.Now is { mPVELevelID: 1, mPVEFight: true, mFightRule: RoomGameRule.enRoomGameRule_Commander });
        Until(() => result() is not null);
        GoHome();
        Assert.Equal(gold + result()!.iGetGold, Player.mGold);
        HearOfProgress(result()!.segment!.iGamePVENodeID);
    }

    [Fact]
    public void Once_again_after_a_win_fights_the_same_level_and_time_runs_as_before_in_the_hall()
    {
        StartNew();

        // Else the new level calls him home.
        PlayerFactory.GetInstance().GetExpItem(2)!.mOpenFuncID = 0;
        var result = Fight();
        Play("click BtnFast");
        Until(() => result() is not null);
        Play("""
            click BtnAgain
            wait no DraskResult
            wait HeroSkill
            """);
        var first = result();
        // The room takes it from the stored choice as soon as the fight begins.
        Until(() => Clock.Scale == 2);
        Assert.Equal(1, CurrentGame.Now.mPVELevelID);
        Until(() => result() != first);
        Assert.Equal(enGameResule.enGameResule_Win, result()!.iGameResult);
        GoHome();
        Assert.Equal(1, Clock.Scale);
        HearOfProgress(2);
    }

    [Fact]
    public void Nobody_comes_home_to_a_bare_island()
    {
        StartNew();
        Fight();
        Play("click BtnHome");
        Until(() => UILogin.GetInstanceWithoutCreate().Exists());
        Assert.True(World.First<Curtain>().Exists());
        Until(() => !World.First<Curtain>().Exists());
        Assert.True(TileMapEditorManager.GetInstance().BaseHandler.Exists());

        // Nor waits for ever for a home of which the server says nothing.
        TileMapEditorManager.GetInstance().BaseHandler = null;
        var curtain = new SceneObject("Curtain").Add<Curtain>();
        Host.Frames(2);
        Assert.True(curtain.Exists());
        Until(() => !curtain.Exists());
    }

    [Fact]
    public void Nobody_finds_the_world_map_dark_after_a_battle()
    {
        StartNew();
        Fight();
        Play("click BtnHome");
        Until(() => UILogin.GetInstanceWithoutCreate().Exists());
        WorldMapSgl.GetInstance().Open(1);
        Host.Frames(2);
        Assert.False(World.First<Curtain>().Exists());
    }

    /// <summary>The server's disk may have been full, and it forgets a battle with the next one.</summary>
    [Fact]
    public void How_a_battle_has_ended_is_told_again_before_the_next_one()
    {
        StartNew();
        var result = Fight();
        Until(() => result() is not null);
        GoHome();
        var report = MessageCodec.ToBytes(new CMD_FINISH_GAME_CS { strGameUUID = CurrentGame.Now.mGameUUID });
        Preferences.Set(LocalConstKey.BattleReport + Preferences.GetString(LocalConstKey.UserUUID), Convert.ToBase64String(report));

        var told = Fight();

        Assert.Equal(result()!.iGetGold, told()?.iGetGold);
    }

    [Fact]
    public void Who_gives_up_gets_nothing_and_can_try_again()
    {
        StartNew();
        var screens = new List<WeakReference>();
        for (var i = 0; i < 3; i++)
        {
            var result = Fight();
            screens.Add(ThisBattle());
            Play("""
                wait 2
                key Escape
                wait AIMessageBox
                click BtnYes
                """);
            Until(() => result() is not null);
            Assert.Equal((enGameResule.enGameResule_Fail, 0), (result()!.iGameResult, result()!.iAddExp));
            GoHome();
        }

        // Nobody keeps the first battle, once what still ran for it has ended.
        Until(() =>
        {
            GC.Collect();
            return !screens[0].IsAlive;
        });
    }

    [Fact]
    public void Whoever_presses_the_button_twice_fights_one_battle()
    {
        StartNew();
        SCMessage? order = null;
        PBNetworkWrapper.mRecvEvent += message => order = message.scCreateGame is null ? order : message;
        Play("""
            click BtnBattle
            click BtnFight
            click BtnStart
            """);
        Until(() => TankActorManager.mScJoinMsg is not null);
        PBNetworkWrapper.OnRecvLocalPackage(order!);
        Until(HeroesAreThere);
    }

    [Fact]
    public void A_lost_connection_ends_the_battle_and_a_new_login_leads_to_the_hall()
    {
        StartNew();
        Fight();

        // There is nothing left to leave.
        Play("""
            key Escape
            wait AIMessageBox
            """);
        StopServer();
        Play("""
            wait ReLogin
            wait no AIMessageBox
            """);
        StartServer(options => options with { Time = new GameTime() });
        Play("""
            click BtnReLogin
            wait BtnBattle
            expect NickName "Rosie"
            click BtnBattle
            click BtnFight
            click BtnStart
            wait BtnExit
            """);
    }

    /// <summary>Something that happens around the end of a battle.</summary>
    public enum Moment
    {
        OneFoeLeft,
        End,
        Result,
        WayHome,
    }

    [Theory]
    [InlineData(Moment.OneFoeLeft, 0, true)]
    [InlineData(Moment.End, 0, true)]
    [InlineData(Moment.End, 0, false)]
    [InlineData(Moment.End, 1, false)]
    [InlineData(Moment.End, 3, false)]
    [InlineData(Moment.Result, 0, false)]
    [InlineData(Moment.Result, 45, true)]
    [InlineData(Moment.WayHome, 0, true)]
    [InlineData(Moment.WayHome, 0, false)]
    [InlineData(Moment.WayHome, 1, false)]
    public void Who_has_won_gets_it_once_sees_it_and_comes_home_wherever_the_line_breaks(Moment moment, int frames, bool serverEnds)
    {
        StartNew();
        var (gold, isOver) = (Player.mGold, false);
        var result = Fight();
        PBNetworkWrapper.mRecvEvent += message => isOver |= message.iCmd == GAMECMD.CMD_FINISH_GAME;
        switch (moment)
        {
            case Moment.OneFoeLeft:
                Until(() =>
                    TankActorManager.GetAllTank().Count(tank => tank is { mNPC: true, mNPCType: 0 } && tank.GetRoomSide() == RoomSide.enRoomSide_Red) <= 1);
                break;

            case Moment.End:
                Until(() => isOver);
                break;

            case Moment.Result:
                Until(() => result() is not null);
                break;

            case Moment.WayHome:
                Play("""
                    wait DraskResult
                    click BtnHome
                    """);
                break;
        }

        for (var i = 0; i < frames; i++)
        {
            Thread.Sleep(1);
            Host.Frame();
        }

        if (serverEnds)
        {
            StopServer();
            Host.Frames(30);
            StartServer(options => options with { Time = new GameTime() });
        }
        else
        {
            // What the server says now is lost.
            ZqNetworkManager.GiveUp();
        }

        if (moment != Moment.WayHome)
        {
            Until(() => World.First<PimmBattleResultScript>().Exists());
            Assert.True(World.First<PimmBattleResultScript>()!.mRewardRoot!.Object.Children.Count > 0);
            while (World.First<PimmBattleResultScript>().Exists())
            {
                // The new level is told over the result, whenever the new login brings it.
                Play("key Escape");
            }
        }

        Play("wait BtnBattle");
        Assert.Equal((enGameResule.enGameResule_Win, gold + result()!.iGetGold, 2), (result()!.iGameResult, Player.mGold, Player.mPVENodeID));
    }

    /// <summary>After a long sleep of the computer the game begins anew, and leads home by itself.</summary>
    /// <param name="frames">From when the way into the battle is covered.</param>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(2)]
    public void Who_slept_while_a_battle_was_loaded_comes_home_and_can_fight_again(int frames)
    {
        StartNew();
        Play("""
            click BtnBattle
            click BtnFight
            click BtnStart
            """);
        Until(() => Scenes.IsLoaded("UILoading"));
        Host.Frames(frames);
        SleepLong();
        Assert.DoesNotContain(new[] { "UILoading", "UIBattle", "Physic" }, Scenes.IsLoaded);
        Fight();
        SleepLong();
        Fight();
    }

    [Theory]
    [InlineData("click TabShop\nwait DraskShop")]
    [InlineData("click BtnBattle\nclick BtnFight\nwait TeamToPrepare")]
    public void Who_slept_in_a_screen_comes_home_and_can_fight(string way)
    {
        StartNew();
        Play(way);
        SleepLong();
        Fight();
    }

    [Fact]
    public void A_refused_level_leaves_the_player_in_the_hall()
    {
        StartNew();
        Own.Profile!.SendPVECreateRoomRequest(9, 1, "");
        Play("wait SampleTips");
        Assert.False(CurrentGame.Now.m_bClientGame);
        Play("""
            wait no NetTips
            wait BtnBattle
            """);
    }

    [Fact]
    public void A_battle_whose_map_is_missing_leads_home_and_the_next_one_can_be_fought()
    {
        StartNew();
        CurrentGame.Now.m_bClientGame = false;
        var map = SceneFactory.GetInstance().GetSceneItem(4)!;
        (var name, map.mMapID) = (map.mMapID, "nowhere");
        PBNetworkWrapper.OnRecvLocalPackage(new SCMessage
        {
            iCmd = GAMECMD.CMD_FAST_JOINGAME,
            scFastJoinGame = new() { iSceneID = 4, iRule = RoomGameRule.enRoomGameRule_Commander, playerInfo = new() { entityHandle = 1 } },
        });
        Play("""
            wait SampleTips
            wait no SampleTips
            wait BtnBattle
            """);
        map.mMapID = name;
        Fight();
    }

    /// <summary>Goes over map and line-up, and waits until all heroes stand on the field.</summary>
    private Func<PlayerGameResult?> Fight()
    {
        PlayerGameResult? result = null;
        PBNetworkWrapper.mRecvEvent += message => result = message.scGameResult?.result ?? result;
        Play("""
            click BtnBattle
            click BtnFight
            click BtnStart
            """);
        Until(HeroesAreThere);
        return () => result;
    }

    private void SleepLong()
    {
        Device.Paused.Tell(1000);
        Until(() => Scenes.IsLoaded("UILogo"));
        Play("""
            wait BtnBattle
            wait no NetTips
            """);
    }

    private static bool HeroesAreThere() => TankActorManager.GetAllTank().Count(tank => tank is { mNPC: true, mNPCType: 0 }) == 3;

    [MethodImpl(MethodImplOptions.NoInlining)]
    private static WeakReference ThisBattle() => new(World.First<UIBattle>());

    private void GoHome()
    {
        Play("""
            wait DraskResult
            click BtnHome
            wait BtnBattle
            """);
        Assert.DoesNotContain(Faults, fault => fault.Contains("Exception"));
    }

    /// <summary>The hall opens with the player's things. How far he has got is the server's next answer.</summary>
    private void HearOfProgress(int level) => Until(() => Player.mPVENodeID == level);

    private static PlayInfoData Player => GameManager.GetInstance().GetActor()!.GetPlayInfoData()!;
}
