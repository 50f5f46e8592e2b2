using Pimm.Client;
using Pimm.Core;
using Pimm.Game.Actors;
using Pimm.Game.Config;
using Pimm.Game.Guide;
using Pimm.Game.Hud;
using Pimm.Game.Player;
using Pimm.Game.Screens.Arena;
using Pimm.Game.Tests.Base;
using Pimm.Shared.Rules;

namespace Pimm.Game.Tests.Battle;

/// <summary>The arena as players go through it, with everything that its screens lead to.</summary>
public sealed class ArenaJourneyTests : IslandJourney
{
    private static PlayInfoData Profile => GameManager.GetInstance().GetActor()!.GetPlayInfoData()!;

    [Fact]
    public void From_the_hall_through_a_fight_and_its_recording_back_into_the_arena()
    {
        Begin(Noon);
        Play("""
            click BtnArena
            wait PimmArena
            wait Opponents/List/Container/ArenaItem
            click BtnDefensive
            wait TeamToPrepare
            click BtnBack
            wait "Put at least one hero into the line-up"
            wait no "Put at least one hero into the line-up"
            click PrepareHeroItem
            wait 0.3
            click BtnStart
            wait no TeamToPrepare
            """);
        Assert.Equal(5, World.First<Pimm_ArenaScript>()!.mGrid!.mCnt);
        Assert.NotEqual("0", World.First<Pimm_ArenaScript>()!.mLabelFightValue!.Text);

        var fights = Profile.mArenaCount;
        Play("""
            click BtnFight
            wait TeamToPrepare
            click BtnStart
            """);
        Until(() => TankActorManager.GetAllTank().Any(tank => tank is { mNPC: true, mNPCType: 0 }));
        Play("""
            click BtnSkip
            wait DraskResult
            click BtnHome
            wait PimmArena
            """);
        Until(() => Profile.mArenaCount == fights - 1);

        Play("""
            click BtnRecords
            click BtnWatch
            """);
        Until(() => CurrentGame.Now.mIsPlayback);
        Play("""
            wait PimmArena
            wait Records
            """);
        Assert.DoesNotContain(Faults, fault => fault.Contains("Exception"));
    }

    [Fact]
    public void Whoever_skips_a_fight_and_loses_the_line_finds_the_way_out()
    {
        Begin(Noon);
        Play("""
            click BtnArena
            click BtnFight
            click BtnStart
            """);
        Until(() => TankActorManager.GetAllTank().Any(tank => tank is { mNPC: true, mNPCType: 0 }));
        StopServer();
        Play("""
            click BtnSkip
            wait ReLogin
            """);
        Assert.Null(World.First<FightSkipScript>());
        StartServer(Noon);
        Play("""
            click BtnReLogin
            wait BtnBattle
            """);
    }

    [Fact]
    public void The_next_season_begins_with_a_prize_and_an_attack_to_pay_back()
    {
        var clock = new ServerClock();
        Folders.Data = ServerData;
        Begin(clock);
        Play("""
            click BtnArena
            click BtnFight
            click BtnStart
            """);
        Until(() => TankActorManager.GetAllTank().Any(tank => tank is { mNPC: true, mNPCType: 0 }));
        Play("""
            click BtnSkip
            wait DraskResult
            click BtnHome
            wait PimmArena
            """);

        StopServer();
        clock.Ahead = TimeSpan.FromDays(100);
        RestartGame(isKilled: true);
        StartServer(clock);
        StartGame();
        Play("""
            wait RewardBox
            wait 1
            click RewardBox/BtnBack
            wait SeasonReward
            wait 1
            click BtnContinue
            wait no SeasonReward
            """);
        OpenArena();
        Play("""
            click BtnArena
            click BtnRecords
            """);
        Until(() => World.Find("BtnRevenge") is not null);
        Play("""
            click BtnRevenge
            wait TeamToPrepare
            """);
    }

    [Fact]
    public void Each_goal_of_the_ladder_is_paid_and_leads_to_the_next()
    {
        StartRich();
        Play("""
            wait BtnArena
            wait no NetTips
            """);
        OpenArena();
        Play("""
            click BtnArena
            click PageLadder
            """);
        foreach (var goal in new[] { 6301, 6302 })
        {
            var coins = Profile.mArenaMoney;

            // The list glides on to the next goal.
            Until(() => Claimable() == goal);
            Play("""
                wait 1
                click BtnClaim
                wait RewardsShow
                key Escape
                wait no RewardsShow
                """);
            Until(() => Profile.mArenaMoney > coins);
        }

        static int? Claimable() => World.FindAll<Pimm_ArenaTaskItem>().FirstOrDefault(cell => cell.mBtnObj!.Active)?.GetDayTaskID();
    }

    private void StartServer(TimeProvider time) =>
        StartServer(options => options with { StartBattle = BattleProcess.Start, KnownGuides = GuideManager.AllGuides, Time = time });

    private void Begin(TimeProvider time)
    {
        StartServer(time);
        Arrive();
        OpenArena();
    }

    /// <summary>It asks for a level that takes days.</summary>
    private static void OpenArena() =>
        PlayerFactory.GetInstance().GetFunctionOpenItem((int)enFunctionOpen.KEY_FUNCTION_ARENA)!.mOpenCondition = "";
}
