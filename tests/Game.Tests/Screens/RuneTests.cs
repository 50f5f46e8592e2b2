using Pimm.Core.Net;
using Pimm.Game.Base;
using Pimm.Game.Config;
using Pimm.Game.Player;
using Pimm.Game.Screens.Runes;
using Pimm.Game.Tests.Startup;
using Pimm.Game.Ui;

namespace Pimm.Game.Tests.Screens;

/// <summary>Science and runes in the real game, against a server of its own.</summary>
public sealed class RuneTests : JourneyTest
{
    private const int Page = 6, RedPlace = 1;
    private const int Energy = 1042;

    public RuneTests()
    {
        StartRich();
        Play("""
            wait BtnBattle
            wait no NetTips
            """);

        // Science asks for the home's level, which comes with the island.
        Until(() => TileMapEditorManager.GetInstance().BaseHandler.Exists());
        Play("click Fold");
    }

    private static RuneSystem Runes => Own.Runes!;

    [Fact]
    public void A_level_of_science_is_learnt_and_shown()
    {
        Play("""
            click BtnScience
            wait BtnLearn
            click BtnLearn
            """);
        Until(() => Runes.GetRuneIdInSlot(1, 1) == 101);
        Assert.True(Holdings.Of(Energy) > 0);
        Play("""
            expect Science "1/10"
            click BtnBack
            wait BtnBattle
            """);
    }

    [Fact]
    public void Whoever_has_few_draws_left_today_hears_how_many()
    {
        RuneZoneSgl.GetInstance().Show(new CMD_OPEN_CHEST_DETAIL_SC { iGoldRemainCount = 4 }, isWanted: true);
        Play("""
            click BtnTen
            expect SampleTips "4 more today"
            """);
        Assert.Equal((false, true), World.First<RuneLotteryScript>() is { } draws ? (draws.mBtnOne!.Grey, draws.mBtnTen!.Grey) : default);
    }

    [Fact]
    public void Whoever_touches_a_free_draw_twice_draws_once_and_pays_nothing() => Play("""
        click BtnRunes
        wait RuneBoard
        click TabGet
        wait BtnOne
        wait 0.5
        click at BtnOne twice
        wait 1
        wait no NetTips
        expect RuneZone "49 more today"
        """);

    [Fact]
    public void Runes_are_placed_exchanged_taken_out_and_sold()
    {
        Play("""
            click BtnRunes
            wait RuneBoard
            """);
        var pages = World.First<RunePagesScript>()!;
        pages.OnSlotClick(RedPlace);
        Play("""
            wait RuneChoice
            wait 0.6
            click RuneChoice
            wait RuneChangeTip
            """);
        Until(() => Runes.GetRuneIdInSlot(RedPlace, Page) > 0);
        Assert.Equal(SlotState.Fill, pages.mRunePosScript!.GetSlotState(RedPlace));
        var best = Runes.GetRuneIdInSlot(RedPlace, Page);

        pages.OnSlotClick(RedPlace);
        Play("""
            wait 0.6
            click BtnExchange
            wait BtnDoExchange
            click RuneChoice
            click BtnDoExchange
            """);
        Until(() => Runes.GetRuneIdInSlot(RedPlace, Page) != best);
        Play("""
            wait 0.6
            click BtnTakeOut
            """);
        Until(() => Runes.GetRuneIdInSlot(RedPlace, Page) == 0);

        var count = Runes.RuneCountByID(1);
        Play("""
            click TabBag
            wait RuneBagItem
            click RuneBagItem
            click BtnSellOne
            """);
        Until(() => Runes.RuneCountByID(1) == count - 1);

        // "All" are those of the quality that is shown.
        Play("""
            click BtnSellSome
            click BtnSale
            wait SampleTips
            """);
        var sale = World.First<RuneBulkSaleScript>()!;
        sale.BtnSelectAll();
        sale.BtnSale();
        Play("click BtnYes");
        Until(() => !Runes.GetCanBulkSaleRuneList().Exists(static rune => RuneFactory.GetInstance().GetRuneItemByID(rune.runeId)!.mQuilty == 1));
        Assert.NotEmpty(Runes.GetCanBulkSaleRuneList());

        // Who has left hears no more of it.
        Play("""
            click TabGet
            click BtnBack
            """);
        Until(() => UIRootCacheManager.GetInstance().isUIExist(enFuncName.enFuncName_RuneZone) is false);
        Assert.DoesNotContain(Faults, fault => fault.Contains("Exception", StringComparison.Ordinal));
    }

    [Fact]
    public void Each_of_two_quick_clicks_places_a_rune()
    {
        Play("""
            click BtnRunes
            click BtnWholeBag
            wait RuneChoice
            wait 0.6
            """);
        for (var clicks = 1; clicks <= 2; clicks++)
        {
            Play("""
                press RuneChoice
                release
                """);
            Until(() =>
            {
                // Frames fly by here, and the second click has to come soon.
                Thread.Sleep(50);
                return Enumerable.Range(1, 15).Count(static place => Runes.GetRuneIdInSlot(place, Page) > 0) == clicks;
            });
        }
    }

    [Fact]
    public void A_sale_whose_answer_was_lost_with_the_line_is_shown_after_the_next_login()
    {
        Play("""
            click BtnRunes
            wait RuneBoard
            click TabBag
            wait RuneBagItem
            click RuneBagItem
            wait BtnSellOne
            """);
        var (count, received) = (Runes.RuneCountByID(1), ZqNetworkManager.getTotalRcvLen());
        World.First<RuneSingleSaleBoxScript>()!.OnSale();
        Host.Frame();
        Assert.True(SpinWait.SpinUntil(() => ZqNetworkManager.getTotalRcvLen() > received, LongWait.Time));
        ZqNetworkManager.GiveUp();
        Until(() => Runes.RuneCountByID(1) == count - 1);
    }
}
