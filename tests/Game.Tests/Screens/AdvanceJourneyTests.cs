using Pimm.Game.Config;
using Pimm.Game.Player;
using Pimm.Game.Screens.Advance;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Tests.Base;
using Pimm.Game.Ui;
using Pimm.Shared.Rules;
using Pimm.Shared.Tables;

namespace Pimm.Game.Tests.Screens;

/// <summary>Creatures and heroes rise in the real game, against a server of its own.</summary>
public sealed class AdvanceJourneyTests : IslandJourney
{
    private const int Egg = 561, Pim = 2010, Gold = 1007, GoldAtFirst = 1000;

    [Fact]
    public void Three_eggs_make_a_third_Pim_and_three_Pims_a_wiser_one()
    {
        Arrive();
        Unlock(enFunctionOpen.KEY_FUNCTION_CATHEDRAL);
        Unfold();

        // The red dot doesn't count the gems that the book hasn't.
        Assert.Equal(1, Island.m_tileMapEdit.CheckUICombine());
        ElementFactory.GetInstance().ElementItem(Egg)!.mPimmEggNextId = $"{Pim}#1";

        // Without room for one more, the way leads to those who could merge.
        var profile = GameManager.GetInstance().GetActor()!.GetPlayInfoData()!;
        var room = profile.mPimmBagNum;
        profile.mPimmBagNum = Island.GetAllPimms().Count;
        MergeEggs();
        Play("""
            wait 0.3
            click "All right"
            wait RoleAdvance
            click BtnBack
            """);
        Assert.Equal((3, null), (CountOf(Egg), World.First<Pimm_AdvanceBook>()));

        profile.mPimmBagNum = room;
        MergeEggs();
        Until(() => CountPimms(Pim) == 3);

        // What a hero carries is never merged.
        var carried = Island.GetAllPimms().Values.First(creature => creature.m_BlockId == Pim);
        Assert.True(carried.Equip(7));
        Play("""
            click BtnAdvance
            click TabPimms
            wait "Merge Pimms"
            click BtnAuto
            wait 0.5
            """);
        Assert.Null(World.First<Pimm_RoleAdvanceAuto>());
        carried.Unequip();
        Play("""
            click BtnBack
            click BtnAdvance
            click TabPimms
            """);
        Raise(3);
        Play("click BtnBack");
        Assert.Equal((0, 1), (CountPimms(Pim), CountPimms(Pim + 1)));

        Until(IsSaved);
        FetchAgain();
        Assert.Equal((0, 1), (CountPimms(Pim), CountPimms(Pim + 1)));
    }

    [Fact]
    public void All_whom_the_game_proposes_can_rise_at_once()
    {
        const int Many = 15;
        StartServer(options =>
        {
            options.Tables.Find<GlobalItem>((int)enGlobal.KEY_DEFALT_TANK)!.mValue1 = string.Join('#', Enumerable.Repeat(1, Many));
            return options;
        });
        Arrive();
        Unlock(enFunctionOpen.KEY_FUNCTION_CATHEDRAL);
        Unfold();
        Play("""
            click BtnAdvance
            click BtnAuto
            wait 0.5
            click BtnOkAll
            """);
        Until(() => Heroes.GetOwnedHeroes().Count < Many - 5);
    }

    [Fact]
    public void For_heroes_who_have_come_far_the_player_chooses_himself()
    {
        StartServer(options =>
        {
            // Seven who take one of their people, and one who would do.
            options.Tables.Find<GlobalItem>((int)enGlobal.KEY_DEFALT_TANK)!.mValue1 = "1#1#1#1#1#1#1#3";
            (options.Tables.Find<TankItem>(1)!.mQuilty, options.Tables.Find<TankItem>(3)!.mQuilty) = (5, 4);
            return options;
        });
        Arrive();
        Unlock(enFunctionOpen.KEY_FUNCTION_CATHEDRAL);
        Unfold();
        Play("""
            click BtnAdvance
            click BtnAuto
            expect SampleTips "by hand"
            """);
    }

    [Fact]
    public void Fifty_eggs_take_three_presses()
    {
        Arrive();
        Unfold();
        var profile = GameManager.GetInstance().GetActor()!.GetPlayInfoData()!;
        var before = Island.GetAllPimms().Count;
        profile.mPimmBagNum = before + 20;
        for (var missing = 50 - CountOf(Egg); missing > 0; missing--)
        {
            var (x, y) = (16, 12);
            Assert.True(Island.m_tileMapEdit.FindEmptyBlockPredistribution(ref x, ref y, 1, 1));
            Island.m_tileMapEdit.CreateBlockAt(x, y, Egg);
        }

        Play("""
            click BtnBook
            click BtnMergeAll
            wait RewardsShow
            key Escape
            wait no RewardsShow
            """);
        Assert.Equal((before + 20, 0), (Island.GetAllPimms().Count, CountOf(Egg)));
    }

    [Fact]
    public void Who_stands_in_Harmony_leaves_it_to_be_given_up()
    {
        const int Many = 6;
        StartServer(options =>
        {
            options.Tables.Find<GlobalItem>((int)enGlobal.KEY_DEFALT_TANK)!.mValue1 = string.Join('#', Enumerable.Repeat(1, Many));
            options.Tables.Find<CrystalLatticeItem>(1)!.mOpenLv = 1;
            return options;
        });
        Arrive();
        Unlock(enFunctionOpen.KEY_FUNCTION_CATHEDRAL);
        Unfold();
        Heroes.SendHeroResonate(enResonate.enResonate_UP, Heroes.GetOwnedHeroes()[^1].mTankUUID, 0);
        Until(() => HarmonyTower.Count == 1);

        // The five best lend their level. When one of them starts over, all in Harmony fall with it, so the game asks first.
        foreach (var best in Heroes.GetOwnedHeroes().FindAll(hero => !hero.mIsResonate)[..5])
        {
            Assert.False(HarmonyTower.FallsWith(best));
            Heroes.SendPropUpgradeRequest(best.mTankID, best.mTankUUID, enTankProp.enTankProp_All);
            Until(() => TankSystem.GetTankItemInfoByUUID(best.mTankUUID)!.iHealthLv == 2);
        }

        Play("""
            click BtnAdvance
            click TabReset
            """);
        Choose(1);
        Play("""
            click BtnReset
            expect MessageBox "Harmony"
            click "No"
            click TabHeroes
            wait 0.5
            """);
        var cells = World.First<Pimm_RoleAdvance>()!.mGrid!.GetListData().OfType<PrepareHeroItemScript>().ToList();
        cells.First(cell => cell.GetTankItemInfo()!.mIsResonate == false).OnCellOnClick();
        cells.Single(cell => cell.mHarmonyObj!.Active).OnCellOnClick();
        Play("""
            expect MessageBox "4 h"
            click "Yes"
            """);
        Until(() => HarmonyTower.Count == 0);
        Play("""
            wait 0.5
            click BtnUp
            wait 0.3
            """);
        World.First<Pimm_RoleAdvanceConfirm>()!.OnUp();

        // Whoever presses on can't give up others before the answer has come.
        Assert.True(UINetTipsSgl.HasInstance());
        Play("wait RoleAdvanceShow");
        Assert.Equal(Many - 1, Heroes.GetOwnedHeroes().Count);
    }

    [Fact]
    public void A_hero_rises_for_another_one_and_can_start_over()
    {
        Arrive();
        Unlock(enFunctionOpen.KEY_FUNCTION_CATHEDRAL);
        Unfold();
        var companion = Island.GetAllPimms().Values.First();
        Assert.True(companion.Equip(Heroes.GetOwnedHeroes()[1].mTankUUID));
        Play("click BtnAdvance");
        Raise(2);
        var hero = Assert.Single(Heroes.GetOwnedHeroes());
        Assert.Equal((2, false), (hero.iCurQuilty, companion.IsEquipped()));

        // The first heroes were a whole collection, and that reward comes with it.
        Play("""
            expect RewardsShow "20"
            key Escape
            wait no RewardsShow
            """);

        Heroes.SendPropUpgradeRequest(hero.mTankID, hero.mTankUUID, enTankProp.enTankProp_All);
        Until(() => Heroes.GetOwnedHeroes()[0].iHealthLv == 2);
        Until(() => Holdings.Of(Gold) < GoldAtFirst);
        Play("click TabReset");
        Choose(1);
        Play("""
            click BtnReset
            wait RewardsShow
            """);
        Assert.Equal((1, 2, GoldAtFirst), (Heroes.GetOwnedHeroes()[0].iHealthLv, Heroes.GetOwnedHeroes()[0].iCurQuilty, Holdings.Of(Gold)));
    }

    [Fact]
    public void Whoever_is_refused_a_level_sees_again_what_is_true()
    {
        Arrive();
        var hero = Heroes.GetOwnedHeroes()[0];
        GameManager.GetInstance().GetActor()!.GetPlayInfoData()!.mGold = GoldAtFirst + 1;
        Heroes.SendPropUpgradeRequest(hero.mTankID, 0, enTankProp.enTankProp_All);
        Until(() => Holdings.Of(Gold) == GoldAtFirst);
    }

    private static TankSystem Heroes => Own.Heroes!;

    /// <summary>Raises the first who is shown, for those who come next.</summary>
    private void Raise(int count)
    {
        Choose(count);
        Play("""
            click BtnUp
            wait 0.3
            click BtnOk
            wait RoleAdvanceShow
            click BtnOn
            click BtnDone
            """);
    }

    private static void Choose(int count) =>
        World.First<Pimm_RoleAdvance>()!.mGrid!.GetListData().Take(count).ToList().ForEach(cell => cell.OnCellOnClick());

    private void MergeEggs()
    {
        Play("click BtnBook");
        World.First<Pimm_AdvanceBook>()!.mItems!.GetData(0)!.OnCellOnClick();
    }

    private static int CountPimms(int element) => Island.GetAllPimms().Values.Count(creature => creature.m_BlockId == element);
}
