using Pimm.Core.Events;
using Pimm.Core.Net;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Screens.Shops;
using Pimm.Game.Tests.Ui;
using Pimm.Game.Ui;
using Pimm.Shared.Rules;
using Pimm.Shared.Tables;

namespace Pimm.Game.Tests.Screens;

public sealed class SpendingTests : ContentTest
{
    private const int Gold = 1007, Diamonds = 1008, ArenaCoins = 2004;

    public SpendingTests()
    {
        GameManager.GetInstance().CreateActorFromNet("me");
        (Profile.mGold, Profile.mGoldMax, Profile.mDiamond, Profile.mIron, Profile.mArenaMoney, Profile.mPlayerLevel) = (500, 1000, 40, 70, 9, 9);
    }

    private static PlayInfoData Profile => GameManager.GetInstance().GetActor()!.GetPlayInfoData()!;

    [Fact]
    public void Who_has_too_little_reads_how_much_and_where_to_get_it()
    {
        var gold = ItemFactory.GetInstance().GetItem(Gold);
        Assert.True(CoinInfoPanelSgl.isEnoughItem(gold, 500, isShowCoinInfo: true));
        Assert.False(CoinInfoPanelSgl.isEnoughItem(gold, 501, isShowCoinInfo: false));
        Assert.False(CoinInfoPanelSgl.isEnoughItem((Pimm.Shared.Tables.ItemItem?)null, 0, isShowCoinInfo: true));
        Assert.False(CoinInfoPanelSgl.HasInstance());

        Assert.False(CoinInfoPanelSgl.isEnoughItem(gold, 750, isShowCoinInfo: true));
        var panel = World.First<CoinInfoPanel>()!;
        Assert.Equal(
            ("500/1,000", 0.5f, "Gold", "250 more to go"),
            (panel.mLabelLv!.Text, panel.mProgressBar!.Value, panel.mLabelTips!.Text, panel.mLabelMissing!.Text));
        Assert.Equal(3, panel.mSourceGrid!.Children.Count);

        // Opened again, it shows the other thing alone.
        Assert.False(CoinInfoPanelSgl.isEnoughShopItem(new ShopItemInfo { mID = ArenaCoins, mOwnCount = 10 }, isShowCoinInfo: true));
        Assert.Equal(("9", "Arena coin", 1), (panel.mLabelLv.Text, panel.mLabelTips.Text, panel.mSourceGrid.Children.Count));
    }

    [Fact]
    public void Every_currency_that_a_price_names_can_be_spent()
    {
        var prices = ShopFactory.GetInstance().GetAllShopItemList()
            .SelectMany(row => Prices.Goods(row, 0)).DistinctBy(price => (price.Type, price.Id)).ToList();
        var assets = new AccountAssets
        {
            iGold = 1, iDiamond = 1, iCocoaBeans = 1, iChip = 1, iCostIron = 1,
            iCostSource = 1, iArenaMoney = 1, iMazeMoney = 1, iUnionMoney = 1, iExoticMoney = 1,
        };
        assets.szItemList.AddRange(prices.Where(price => price.Type == (int)enAwardType.enAwardType_Item)
            .Select(price => new ItemInfo { iItemID = price.Id, iCount = 1 }));
        Own.Heroes!.RefreshTankSystem(assets);
        Assert.All(prices, price => Assert.True(
            CoinInfoPanelSgl.isEnoughItem(ItemFactory.GetInstance().GetItem(price.Id, (enAwardType)price.Type, 0), 1, isShowCoinInfo: false), $"{price}"));
    }

    [Fact]
    public void A_jump_closes_all_screens_and_opens_what_the_player_has_reached()
    {
        CoinInfoPanelSgl.GetInstance().Open(Gold);
        CoinInfoPanel.JumpToFunction((int)enFunctionOpen.KEY_FUNCTION_PVE);
        Assert.Equal(enFuncName.enFuncName_WorldMap, UIRootCacheManager.GetInstance().Peek()!.mFunc);

        // The foreign shores want a level, and the maze isn't there yet. Nobody leaves for them what he is doing.
        GoingAway.Unsaved = static (_, _) => Assert.Fail("Nothing would get lost.");
        CoinInfoPanel.JumpToFunction((int)enFunctionOpen.KEY_FUNCTION_MAZE);
        CoinInfoPanel.JumpToFunction((int)enFunctionOpen.KEY_FUNCTION_EXOTIC);
        Assert.Equal(enFuncName.enFuncName_Pimm_FunctionLockPanel, UIRootCacheManager.GetInstance().Peek()!.mFunc);
        Assert.True(UIRootCacheManager.GetInstance().isUIExist(enFuncName.enFuncName_WorldMap));
        GoingAway.Unsaved = null;
        Profile.mPlayerLevel = OpeningRules.Level(GameRes.Tables, (int)enFunctionOpen.KEY_FUNCTION_EXOTIC);
        CoinInfoPanel.AddJumpToFunction((int)enFunctionOpen.KEY_FUNCTION_EXOTIC);
        CoinInfoPanel.ExecuteJumpToFunction();
        Assert.Equal(enFuncName.enFuncName_Pimm_ForeignLand, UIRootCacheManager.GetInstance().Peek()!.mFunc);

        CoinInfoPanel.ExecuteJumpToFunction();
        Assert.Equal((enFuncName.enFuncName_Pimm_ForeignLand, -1), (UIRootCacheManager.GetInstance().Peek()!.mFunc, CoinInfoPanel.functionID));
    }

    [Theory]
    [InlineData("", "gold 500, wood 70")]
    [InlineData("1#9#30", "wood 100")]
    [InlineData("", "gold 501, wood 100")]
    [InlineData("1#9#30#1#10#7", "wood 100, source 7")]
    public void What_is_missing_of_a_price_can_be_bought_with_diamonds_unless_it_is_money(string offered, string price)
    {
        var currencies = new Dictionary<string, enPropId>
        {
            ["gold"] = enPropId.enPropId_Gold,
            ["wood"] = enPropId.enPropId_CostIron,
            ["source"] = enPropId.enPropId_CostSource,
        };
        var cells = price.Split(", ").Select(part => part.Split(' ')).Select(part =>
        {
            var cell = Templates.Create("CostItem", Root)!.Get<CostItem>()!;
            cell.SetDisplay(new AwardUnit { iType = enAwardType.enAwardType_Prop, iId = (int)currencies[part[0]], iVal = int.Parse(part[1]) });
            return cell;
        }).ToList();

        var isPaid = CostItem.ExecuteCostDetection(cells, null);
        Assert.Equal(cells.TrueForAll(cell => cell.mIsEnough), isPaid);
        Assert.Equal(!isPaid, UIMessageBoxSgl.HasInstance());
        var shown = World.First<UIMessageBoxScript>()?.mCostArray.Count(cost => cost.Active) ?? 0;
        Assert.Equal(offered.Length == 0 ? 0 : offered.Split('#').Length / 3, shown);
    }

    [Fact]
    public void A_price_turns_red_when_the_money_goes_elsewhere()
    {
        const int PotionsForAllTheGold = 301;
        var good = Templates.Create("PimmShopItem", Root)!.Get<PimmShopItemScript>()!;
        good.SetDisplay(PotionsForAllTheGold, isHasSale: false);
        var color = good.mPrice!.mLabelCost!.Color;
        Profile.mGold--;
        GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_GLOBAL_REFRESH_PROPRERTY);
        Assert.Equal((Color.White, GameTool.Missing), (color, good.mPrice.mLabelCost.Color));
    }

    [Theory]
    [InlineData(enLocalization.KEY_CN)]
    [InlineData(enLocalization.KEY_EN)]
    [InlineData(enLocalization.KEY_PT)]
    [InlineData(enLocalization.KEY_SP)]
    public void No_way_to_more_breaks_a_word_of_its_name(enLocalization language)
    {
        LocManager.GetInstance().SetLanguage(language);
        foreach (var way in GameRes.GetData<FunctionOpenItem>().Keys)
        {
            var tile = Templates.Create("FunctionItem", Root)!.Get<FunctionItemScript>()!;
            tile.SetDisplay(way, null);
            var name = tile.mLabelFunctionName!;
            Assert.True(name.LineCount <= name.Text!.Split(' ').Length, name.Text);
        }
    }

    [Fact]
    public void What_only_the_smith_can_use_says_so()
    {
        BagMessageBoxSgl.GetInstance().Open(new ShopItemInfo { mEnShopType = enShopItemType.enShopItemType_Equip, mID = KnownNumbers.ScrapIron });
        Assert.Contains("The smith takes it", World.First<BagMessageBoxScript>()!.mLabelDes!.Text);
    }

    [Fact]
    public void Pieces_that_still_fly_leave_the_box_of_the_next_hero_open()
    {
        const int Comet = 10, HisPieces = 1214, Beacon = 11, Other = 1215;
        DraskBuyChipMessageSgl.GetInstance().Open(Comet, 0, HisPieces, "", BoxType.TankBox);
        World.First<DraskBuyChipMessageScript>()!.ConfirmBuy();
        PBNetworkWrapper.OnRecvLocalPackage(new() { iCmd = GAMECMD.CMD_BUY_SHOPITEM, scBuyShopItem = new() { iShopID = HisPieces } });
        Host.Frame();
        DraskBuyChipMessageSgl.Hidden();
        Host.Frame();
        DraskBuyChipMessageSgl.GetInstance().Open(Beacon, 0, Other, "", BoxType.TankBox);
        Host.Frames(10 * Clock.FramesPerSecond);
        Assert.False(UICommonGoldAnimationSgl.HasInstance());
        Assert.True(DraskBuyChipMessageSgl.HasInstance());
    }

    [Fact]
    public void The_question_about_a_hero_goes_away_with_its_answer()
    {
        var offer = Templates.Create("TankShopItem", Root)!.Get<UITankShopTankItemScript>()!;
        offer.SetDisPlay(new()
        {
            mEnShopType = enShopItemType.enShopItemType_Tank, mEnMonetaryUnit = enMonetaryUnitType.enMonetaryUnitType_GEM, mMoney = "40",
        });
        offer.OnBuyClick();
        World.First<UIBuyTankMessageBoxScript>()!.OnMidBtnEvent();
        Host.Frame();
        Assert.Null(World.First<UIBuyTankMessageBoxScript>());
    }

    [Fact]
    public void The_currency_bar_follows_the_player_and_keeps_no_cell_too_many()
    {
        var bar = new SceneObject("Bar", Root).Add<PimmCurrencyPropertyScript>();
        (bar.mGrid, bar.mCurrencyItemPrefab) = (bar.Object, Assets.Get<Template>("CurrencyItem"));
        bar.SetDisplay(Diamonds, Gold, ArenaCoins);
        Assert.Equal("9 500 40", Shown());
        bar.SetDisplay(Diamonds, Gold);
        Profile.mGold = 12345;
        GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_GLOBAL_REFRESH_PROPRERTY);
        Assert.Equal("12,345 40", Shown());

        // While another screen hides it, too.
        bar.Object.Active = false;
        bar.SetDisplay(Diamonds, Gold);
        Profile.mGold = 7;
        GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_GLOBAL_REFRESH_PROPRERTY);
        bar.Object.Active = true;
        Assert.Equal("7 40", Shown());

        string Shown() => string.Join(' ', bar.Object.GetAllBelow<PimmCurrencyPropertyItemScript>().Select(cell => cell.mLable!.Text));
    }

    [Theory]
    [InlineData(1, "A")]
    [InlineData(26, "Z")]
    [InlineData(27, "AA")]
    [InlineData(53, "BA")]
    [InlineData(0, "0")]
    public void Cells_are_named_like_columns(int index, string name) => Assert.Equal(name, PimmCurrencyPropertyScript.IndexToAlpah(index));
}
