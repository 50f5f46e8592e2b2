using Pimm.Core.Net;
using Pimm.Engine.Input;
using Pimm.Engine.Ui;
using Pimm.Game.Player;
using Pimm.Game.Screens.LineUp;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Tests.Startup;
using Pimm.Shared.Rules;

namespace Pimm.Game.Tests.Screens;

/// <summary>A new player with two heroes, in front of the first stage.</summary>
public sealed class LineUpTests : JourneyTest
{
    public LineUpTests()
    {
        EnterHall();
        Play("""
            click BtnBattle
            click BtnFight
            wait TeamToPrepare
            """);
    }

    /// <summary>The heroes that the server knows of by their places.</summary>
    private static string Saved => string.Join(' ', Own.Heroes!
        .GetFightArmyInfoList(enSaveCommanderType.enSaveCommanderType_Normal)
        .Select((hero, place) => hero.mTankID > 0 ? $"{place}:{hero.mTankID}" : "").Where(entry => entry.Length > 0));

    [Fact]
    public void Heroes_change_rows_and_leave_and_the_line_up_is_there_again()
    {
        Play("""
            drag We/Front/RoleInUI to We/Rear
            click TeamToPrepare/BtnBack
            wait no TeamToPrepare
            """);
        Until(() => Saved.Length > 0);
        var places = Saved;
        Assert.Matches("^4:[13] 7:[13]$", places);

        // Tapped, a hero leaves.
        Play("""
            click BtnFight
            wait TeamToPrepare
            click We/Rear/RoleInUI
            wait no We/Rear/RoleInUI
            click TeamToPrepare/BtnBack
            wait no TeamToPrepare
            """);
        Until(() => Saved != places);
        Assert.Equal(places[..3], Saved);
    }

    [Fact]
    public void Whoever_begins_without_anybody_sees_all_heroes_again()
    {
        var screen = World.First<TeamToPrepareScript>()!;
        Play("wait PrepareHeroItem");
        foreach (var _ in Enumerable.Range(0, 2))
        {
            World.FindAll<RoleInUIScript>().First(static figure => figure.Clicked is not null).OnClick();
            Play("wait 0.1");
        }

        // The player has nobody of the job that the list shows.
        var jobs = Own.Heroes!.GetOwnedHeroes().Select(static hero => hero.iHeroPos).ToHashSet();
        screen.mCampTap!.OnTapClick(1 + Enumerable.Range(0, 5).First(job => !jobs.Contains(job)));
        Play("wait no PrepareHeroItem");
        screen.OnBattleClick();
        Play("wait PrepareHeroItem");
    }

    [Fact]
    public void Whoever_wants_to_add_heroes_is_shown_who_can_come_and_keeps_him_also_with_two_clicks()
    {
        var figures = World.FindAll<RoleInUIScript>().Count;
        Play("""
            click We/Front/RoleInUI
            click BtnStart
            wait MessageBox
            click BtnNo
            wait Fingertip
            click at Fingertip twice
            wait no Fingertip
            wait 0.5
            """);
        Assert.Equal(figures, World.FindAll<RoleInUIScript>().Count);
    }

    [Fact]
    public void Where_a_land_lets_nobody_else_in_nobody_is_asked_for_more()
    {
        // Only Rusty is of the first people.
        var assets = new AccountAssets { iMaxTank = 30 };
        assets.szTankList.AddRange(new[] { 1, 13 }.Select(static hero => new TankInfo { iTankID = hero, iQuality = 1, iHealthLv = 1 }));
        Own.Heroes!.RefreshTankSystem(assets);
        GameManager.GetInstance().GetActor()!.GetPlayInfoData()!.mPlayerLevel = 20;
        TeamToPrepareSgl.GetInstance().Open(KnownNumbers.FirstLand + 1, enSaveCommanderType.enSaveCommanderType_baseCircleArray, lockRace: "1");
        Assert.Single(World.First<TeamToPrepareScript>()!.mWeRow.SelectMany(static row => row.GetElementList()));
        Play("click BtnStart");
        Host.Frames(5);
        Assert.False(UIMessageBoxSgl.IsOpen);
    }

    [Fact]
    public void Two_in_a_row_change_places_with_each_other()
    {
        Play("""
            drag We/Front/RoleInUI to We/Rear
            drag We/Middle/RoleInUI to We/Rear
            click TeamToPrepare/BtnBack
            wait no TeamToPrepare
            """);
        Until(() => Saved.Length > 0);
        var places = Saved;
        Assert.Matches("^6:[13] 8:[13]$", places);

        // Beside both of them nothing happens.
        Play("""
            click BtnFight
            wait TeamToPrepare
            drag We/Rear/RoleInUI by 0 -222
            drag We/Rear/RoleInUI by 0 -111
            click TeamToPrepare/BtnBack
            wait no TeamToPrepare
            """);
        Until(() => Saved != places);
        Assert.Equal($"6:{places[^1]} 8:{places[2]}", Saved);
    }

    [Fact]
    public void A_ring_marks_each_row_that_has_room() => Play("""
        wait We/Rear/Free
        drag We/Front/RoleInUI to We/Rear
        drag We/Middle/RoleInUI to We/Rear
        wait no We/Rear/Free
        wait We/Front/Free
        """);

    [Fact]
    public void Where_five_have_been_chosen_the_last_place_is_free_only_for_one_of_them()
    {
        var assets = new AccountAssets { iMaxTank = 30 };
        assets.szTankList.AddRange(new[] { 1, 3, 13, 19, 26 }.Select(static hero => new TankInfo { iTankID = hero, iQuality = 1, iHealthLv = 1 }));
        Own.Heroes!.RefreshTankSystem(assets);
        TeamToPrepareSgl.GetInstance().Open(1);
        var rows = World.First<TeamToPrepareScript>()!.mWeRow;
        Assert.Equal([1, 2, 2], rows.Select(static row => row.GetElementList().Count).Order());
        Assert.DoesNotContain(rows, static row => row.mFree!.Active);

        var (last, full) = (rows.Find(static row => row.bCheckCapacity())!, rows.Find(static row => !row.bCheckCapacity())!);
        var carried = full.GetElementList()[0];
        Devices.Press(PointOf(carried));
        Host.Frame();
        Devices.Move(PointOf(carried) + new Vector2(0, 30));
        Host.Frames(2);
        Assert.Equal([last], rows.Where(static row => row.mFree!.Active));
        Devices.Move(PointOf(last.mFree!));
        Host.Frames(2);
        Devices.Release(PointOf(last.mFree!));
        Host.Frames(2);
        Assert.Contains(carried, last.GetElementList());
        Assert.DoesNotContain(rows, static row => row.mFree!.Active);

        static Vector2 PointOf(SceneObject place) => Interface.ToScreen(place.Position);
    }

    [Fact]
    public void Only_a_changed_line_up_is_sent_before_the_room_is_asked_for()
    {
        Play("""
            click TeamToPrepare/BtnBack
            wait no TeamToPrepare
            """);
        Until(() => Saved.Length > 0);
        var answers = new List<GAMECMD>();
        PBNetworkWrapper.mRecvEvent += message => answers.Add(message.iCmd);
        Play("""
            click BtnFight
            click BtnStart
            """);
        Until(() => answers.Contains(GAMECMD.CMD_CREATE_ROOM));
        Assert.DoesNotContain(GAMECMD.CMD_SAVE_COMMANDER_TANK, answers);
    }

    [Fact]
    public void A_full_disk_keeps_nobody_in_his_line_up()
    {
        Play("""
            click TeamToPrepare/BtnBack
            wait no TeamToPrepare
            """);
        TeamToPrepareSgl.GetInstance().Open(0, enSaveCommanderType.enSaveCommanderType_Arena);
        Play("""
            click PrepareHeroItem
            wait RoleInUI
            """);
        FillDisk(true);
        Play("""
            click TeamToPrepare/BtnBack
            wait no TeamToPrepare
            """);
    }

    [Fact]
    public void It_says_what_the_next_win_brings()
    {
        Play("expect Prize \"150\"");
        GameManager.GetInstance().GetActor()!.GetPlayInfoData()!.mPVENodeID = 2;
        TeamToPrepareSgl.GetInstance().Open(1);
        Play("expect Prize \"140\"");
    }

    [Fact]
    public void The_boss_of_a_foreign_shore_has_a_name()
    {
        GameManager.GetInstance().GetActor()!.GetPlayInfoData()!.mPlayerLevel = 20;
        TeamToPrepareSgl.GetInstance().Open(KnownNumbers.FirstLand + 1, enSaveCommanderType.enSaveCommanderType_baseCircleArray);
        Play("expect TeamToPrepare \"Boss: Rusty\"");
    }

    [Fact]
    public void A_hero_in_Harmony_has_one_level_wherever_it_is_told()
    {
        var team = new ArenaTeamInfo();
        team.tankList.Add(new() { mTankID = 1, iCurSkin = 1, mIsResonate = true, mResonateLevel = 40 });
        TeamToPrepareSgl.GetInstance().Open(-1, enSaveCommanderType.enSaveCommanderType_Arena_Attack, team);
        Play("""
            expect They/Front/RoleInUI "Level 40"
            click They/Front/RoleInUI
            expect InfoShow "Level 40"
            """);
    }
}
