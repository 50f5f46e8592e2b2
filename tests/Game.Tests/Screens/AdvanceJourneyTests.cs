using Pimm.Engine;
using Pimm.Game.Config;
using Pimm.Game.Screens;
using Pimm.Game.Tests.Base;

namespace Pimm.Game.Tests.Screens;

/// <summary>Creatures and heroes rise in the real game, against a server of its own.</summary>
public sealed class AdvanceJourneyTests : IslandJourney
{
    private const int Egg = 561, Pim = 2010;

    [Fact]
    public void Three_eggs_make_a_third_Pim_and_three_Pims_a_wiser_one()
    {
        Arrive();
        ElementFactory.GetInstance().ElementItem(Egg)!.mPimmEggNextId = $"{Pim}#1";
        Play("click BtnBook");
        World.First<Pimm_AdvanceBook>()!.mItems!.GetData(0)!.OnCellOnClick();
        Until(() => CountPimms(Pim) == 3);

        // What a hero carries is never merged.
        var carried = Island.GetAllPimms().Values.First(creature => creature.m_BlockId == Pim);
        Assert.True(carried.Equip(7));
        Play("""
            click BtnAdvance
            click TabPimms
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
        var cells = World.First<Pimm_RoleAdvance>()!.mGrid!.GetListData();
        cells.Take(3).ToList().ForEach(cell => cell.OnCellOnClick());
        Play("""
            click BtnUp
            wait 0.3
            click BtnOk
            wait RoleAdvanceShow
            click BtnOn
            click BtnDone
            click BtnBack
            """);
        Assert.Equal((0, 1), (CountPimms(Pim), CountPimms(Pim + 1)));

        Until(IsSaved);
        FetchAgain();
        Assert.Equal((0, 1), (CountPimms(Pim), CountPimms(Pim + 1)));
    }

    private static int CountPimms(int element) => Island.GetAllPimms().Values.Count(creature => creature.m_BlockId == element);
}
