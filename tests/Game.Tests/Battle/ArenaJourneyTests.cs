using Pimm.Client;
using Pimm.Core;
using Pimm.Engine;
using Pimm.Game.Actors;
using Pimm.Game.Config;
using Pimm.Game.Guide;
using Pimm.Game.Player;
using Pimm.Game.Screens.Arena;
using Pimm.Game.Tests.Startup;

namespace Pimm.Game.Tests.Battle;

/// <summary>The arena as players go through it, with everything that its screens lead to.</summary>
public sealed class ArenaJourneyTests : JourneyTest
{
    private static PlayInfoData Profile => GameManager.GetInstance().GetActor()!.GetPlayInfoData()!;

    [Fact]
    public void From_the_hall_through_a_fight_and_its_recording_back_into_the_arena()
    {
        Arrive(GuideManager.AllGuides);
        Play("""
            click BtnArena
            wait PimmArena
            wait Opponents/List/Container/ArenaItem
            click BtnDefensive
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

    private void Arrive(int knownGuides)
    {
        StartServer(options => options with { StartBattle = BattleProcess.Start, KnownGuides = knownGuides });
        StartGame();
        Play("""
            click Guest
            wait SetNameMessageBox
            type Name "Rusty"
            click Ok
            wait no SetNameMessageBox
            wait no NetTips
            """);
        PlayerFactory.GetInstance().GetFunctionOpenItem((int)enFunctionOpen.KEY_FUNCTION_ARENA)!.mOpenCondition = "";
    }
}
