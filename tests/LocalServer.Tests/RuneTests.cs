namespace Pimm.LocalServer.Tests;

/// <summary>Science and runes, as a client asks for them, by the game's own tables.</summary>
public sealed class RuneTests : IAsyncLifetime
{
    private const int Guards = 1, RunePage = 6;
    private const int Health = 101, Attack = 111;
    private const int RedRune = 1, BlueRune = 6;
    private const int RedPlace = 1, BluePlace = 2;

    private readonly TestServer _server = new(GameTables.FromCsv(TestServer.TablesFolder, line => Assert.Fail(line)));
    private TestClient _client = null!;
    private string _account = "";
    private string _token = "";

    public async ValueTask InitializeAsync()
    {
        using (var first = _server.Connect())
        {
            first.Login();
            (_account, _token) = (first.Account, first.Token);
        }

        await Change(account =>
        {
            account.Segment.iPlayerLevel = 25;
            (account.Assets.iMaxIron, account.Assets.iCostIron, account.Assets.iCostSource) = (10_000, 1000, 1000);
            (account.Assets.iGold, account.Assets.iDiamond) = (1000, 1000);
            account.Runes.Add(new() { iRuneItemBagID = 1, iRuneItemID = RedRune, iRuneItemCount = 2 });
            account.Runes.Add(new() { iRuneItemBagID = 2, iRuneItemID = BlueRune, iRuneItemCount = 1 });
        });
    }

    public async ValueTask DisposeAsync()
    {
        _client.Dispose();
        await _server.DisposeAsync();
    }

    [Fact]
    public async Task Science_rises_level_by_level_and_strengthens_its_own_job()
    {
        Assert.Equal(0, Ask(new() { iCmd = GAMECMD.CMD_CREATE_NEW_RUNE_PAGE, csCreateNewRunePage = new() { iRuneCount = 5 } }).scCreateNewRunePage!.iResult);
        var pages = Pages();
        Assert.Equal([1, 2, 3, 4, 5, 6], pages.Select(page => page.iRunePageId));
        Assert.All(pages.Take(5), page => Assert.Equal([1, 2, 3], page.stRunePageInfoDetailList.Select(slot => slot.iRuneSlotId)));

        // Skipped levels and the rows of other jobs and slots cost nothing and bring nothing.
        foreach (var (row, slot) in new[] { (Health + 1, 1), (Health + 30, 1), (Attack, 1), (RedRune, 1), (0, 1), (Health, 9) })
        {
            Assert.Equal(1, Put(Guards, slot, row).iResult);
        }

        var before = Assets();
        Assert.Equal((0, Health, Health), Put(Guards, 1, Health) is var reply ? (reply.iResult, reply.iRuneItemID, reply.iRuneItemBagID) : default);
        var paid = Assets();
        Assert.True(paid.iCostIron < before.iCostIron && paid.iCostSource < before.iCostSource && paid.iDiamond == before.iDiamond);

        // An answer that got lost: nothing is paid twice.
        Assert.Equal(0, Put(Guards, 1, Health).iResult);
        Assert.Equal(paid.iCostIron, Assets().iCostIron);

        // The next level asks for a larger home.
        Assert.Equal(1, Put(Guards, 1, Health + 1).iResult);

        // Diamonds pay for missing wood up to what the player has agreed to.
        await Change(account => account.Assets.iCostIron = 0);
        Assert.Equal(1, Put(Guards, 2, Attack).iResult);
        Assert.Equal(0, Put(Guards, 2, Attack, diamonds: 100).iResult);
        Assert.InRange(Assets().iDiamond, before.iDiamond - 100, before.iDiamond - 1);

        await Change(account =>
        {
            var bonuses = new RunePages(account, _server.Options.Tables).Bonuses().ToList();
            Assert.Equal(
                [("MAXHP增加万分比", 100f), ("物理攻击增加值", 2f), ("魔法攻击增加值", 2f)],
                Assert.Single(bonuses, list => list.iRuneID == 1).lstRuneProp.Select(property => (property.iName, property.iValue)).Order());
        });
    }

    [Fact]
    public void A_rune_fits_an_open_place_of_its_colour_as_often_as_there_are_copies()
    {
        Assert.Equal([1, 2, 3], Pages()[5].stRunePageInfoDetailList.Select(slot => slot.iRuneSlotId));
        Assert.Equal(1, Put(RunePage, BluePlace, bag: 1).iResult);
        Assert.Equal(1, Put(RunePage, 4, bag: 1).iResult);
        Assert.Equal((0, RedRune), Put(RunePage, RedPlace, bag: 1) is var placed ? (placed.iResult, placed.iRuneItemID) : default);
        Assert.Equal(0, Put(RunePage, BluePlace, bag: 2).iResult);

        // The next red place has to be bought, and then there is a second copy for it but no third.
        Assert.Equal(1, OpenSlot(7));
        Assert.Equal([0, 0], [OpenSlot(4), OpenSlot(4)]);
        Assert.Equal(1000 - 140, Assets().iDiamond);
        Assert.Equal(0, Put(RunePage, 4, bag: 1).iResult);
        Assert.Equal([0, 0, 0], [OpenSlot(5), OpenSlot(6), OpenSlot(7)]);
        Assert.Equal(1, Put(RunePage, 7, bag: 1).iResult);

        // What is in use can't be sold, in whatever portions.
        Assert.Equal(1, Sell((1, 1)));
        Ask(new() { iCmd = GAMECMD.CMD_RUNE_DOWN_ITEM, csRuneDownItem = new() { iRunePageID = RunePage, iRuneSlotID = 4 } });
        Assert.Equal([1, 1, 1], [Sell((1, 1), (1, 1)), Sell((1, -1)), Sell((1, 1), (9, 1))]);
        var gold = Assets().iGold;
        Assert.Equal(0, Sell((1, 1)));
        Assert.Equal(gold + 50, Assets().iGold);
    }

    [Fact]
    public async Task Draws_are_free_three_times_a_day_and_pages_have_rising_prices()
    {
        int Draw(OpenType type) => Ask(new() { iCmd = GAMECMD.CMD_OPEN_CHEST, csOpenChest = new() { iOpenType = type } }).scOpenChest!.iResult;
        Assert.Equal((0, 1000), (Draw(OpenType.en_OpenType_One), Assets().iGold));
        Assert.Equal((0, 500), (Draw(OpenType.en_OpenType_One), Assets().iGold));
        Assert.Equal(1, Draw(OpenType.en_OpenType_Multi));
        _server.Time.Ahead += TimeSpan.FromMinutes(10);
        Assert.Equal((0, 500), (Draw(OpenType.en_OpenType_One), Assets().iGold));

        // Who has drawn all that a day allows has no free one left, either.
        await Change(account => (account.Assets.iGold, account.RuneDraws.Free, account.RuneDraws.Drawn) = (4500, 1, 40));
        Assert.Equal(0, Draw(OpenType.en_OpenType_Multi));
        Assert.Equal((0, 0, false), Ask(new() { iCmd = GAMECMD.CMD_OPEN_CHEST_DETAIL }).scOpenChestDetail is { } left
            ? (left.iGoldRemainCount, left.iGoldLeftFreeCount, left.bRed)
            : default);
        Assert.Equal(1, Draw(OpenType.en_OpenType_One));

        int AddPage(int owned) =>
            Ask(new() { iCmd = GAMECMD.CMD_CREATE_NEW_RUNE_PAGE, csCreateNewRunePage = new() { iPagesOwned = owned } }).scCreateNewRunePage!.iResult;
        Assert.Equal([0, 0], [AddPage(1), AddPage(1)]);
        Assert.Equal((7, 950), (Pages().Count, Assets().iDiamond));
        Assert.Equal([0, 0, 0, 1], [AddPage(0), AddPage(0), AddPage(0), AddPage(0)]);

        int Rename(int page, string name) => Ask(new()
        {
            iCmd = GAMECMD.CMD_CHANGE_RUNE_PAGE_NAME,
            csChangeRunePageName = new() { iRunePageId = page, strNewName = name },
        }).scChangeRunePageName!.iResult;
        Assert.Equal([1, 1, 1, 0], [Rename(Guards, "Otters"), Rename(RunePage, ""), Rename(RunePage, new('x', 13)), Rename(RunePage, "Otters")]);
        await Change(_ => { });
        Assert.Equal("Otters", Pages()[5].strRuneName);
    }

    /// <summary>1 is a place that could be filled, 2 the bag, 3 a free draw.</summary>
    [Fact]
    public void Bought_runes_are_news_until_the_player_has_looked_at_them()
    {
        const int RuneForSale = 1241;
        List<int> Dots() => Ask(new() { iCmd = GAMECMD.CMD_OPEN_RUNE_RED }).scOpenRuneRed!.iFuncID;
        Pages();
        Ask(new() { iCmd = GAMECMD.CMD_OPEN_CHEST, csOpenChest = new() { iOpenType = OpenType.en_OpenType_One } });
        _client.Send(new CSMessage { iCmd = GAMECMD.CMD_RESET_ANZHUANG_RED });
        Assert.Equal([], Dots());

        Assert.Equal(0, Ask(new() { iCmd = GAMECMD.CMD_BUY_SHOPITEM, buyShopItem = new() { iShopID = RuneForSale } }).scBuyShopItem!.iResult);
        Ask(new() { iCmd = GAMECMD.CMD_REQ_ITEMBAG_INFO, csReqItemBagInfo = new() });
        Assert.Equal([1, 2], Dots());
        Ask(new() { iCmd = GAMECMD.CMD_REQ_ITEMBAG_INFO, csReqItemBagInfo = new() { iSource = 1 } });
        Assert.Equal([1], Dots());
    }

    private async Task Change(Action<Account> change)
    {
        _client?.Dispose();
        await _server.Restart(accounts => accounts.Change(_account, change));
        _client = _server.Connect();
        _client.Login(_account, _token);
    }

    /// <summary>The answer itself; assets and notices may come before it.</summary>
    private SCMessage Ask(CSMessage request)
    {
        for (var reply = _client.Ask(request); ; reply = _client.Receive())
        {
            if (reply.iCmd == request.iCmd)
            {
                return reply;
            }
        }
    }

    private AccountAssets Assets() => Ask(new() { iCmd = GAMECMD.CMD_QUERY_ASSETS }).scQueryAssets!.assets!;

    private List<RunePageInfo> Pages() => Ask(new() { iCmd = GAMECMD.CMD_REQ_RUNEPAGE_INFO }).scReqRuneInfo!.stRunePageInfoList;

    private CMD_RUNE_ON_ITEM_SC Put(int page, int slot, int bag, int diamonds = 0) => Ask(new()
    {
        iCmd = GAMECMD.CMD_RUNE_ON_ITEM,
        csRuneOnItem = new() { iRunePageID = page, iRuneSlotID = slot, iRuneItemBagID = bag, iDiamonds = diamonds },
    }).scRuneOnItem!;

    private int OpenSlot(int slot) =>
        Ask(new() { iCmd = GAMECMD.CMD_OPEN_RUNE_SLOT, csOpenRuneSlot = new() { iRunePageId = RunePage, iRuneSlotId = slot } }).scOpenRuneSlot!.iResult;

    private int Sell(params (int Place, int Count)[] sales)
    {
        var request = new CMD_SELL_RUNEITEM_CS();
        request.stSellRuneItemInfoList.AddRange(sales.Select(sale => new SellRuneItemInfo { iItemBagID = sale.Place, iSellCount = sale.Count }));
        return Ask(new() { iCmd = GAMECMD.CMD_SELL_RUNEITEM, csSellRuneItem = request }).scSellRuneItem!.iResult;
    }
}
