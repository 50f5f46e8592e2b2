using Pimm.Core.Events;
using Pimm.Engine.Ui;
using Pimm.Game.Audio;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Shops;

/// <summary>The shop of the hall: goods and the season token, pieces of today's heroes, chests, gold, and where diamonds come from.</summary>
public sealed class DraskShopScript : Component
{
    private const int NewHeroesIn = 93406;
    private const int Columns = 4, Lines = 2;

    /// <summary>The row of DiamondToGold that brings least.</summary>
    private const int SmallestGold = 1;

    /// <summary>The server begins the new day with the first request after midnight.</summary>
    private const float SecondsAfterMidnight = 2;

    public ZqTabControlScript? mTabControl;
    public Label? mLabelGold;
    public Label? mLabelDiamond;
    public Label? mLabelSteel;
    public Label? mLabelEnergy;

    /// <summary>Where bought gold flies to.</summary>
    public SceneObject? mGoldIconObj;
    public DraskShopItemScript[] mShopItems = [];
    public DraskShopItemScript[] mChestItems = [];
    public DraskShopItemScript[] mDiamondToGoldItems = [];
    public DraskShopItemScript[] mBuyHeroItems = [];
    public DraskShopItemScript? mDoubleGoldItem;
    public DraskShopItemScript? mPassTokenItem;
    public UIPuroleGiftScript? mPurpleGift;

    /// <summary>The season token's daily gift waits in the bazaar.</summary>
    public SceneObject? mBazaarRedObj;

    /// <summary>Where the gift for new players stands. It takes the room of a column of goods.</summary>
    public SceneObject? mNewPlayerGiftObj;
    public Template? mNewPlayerGiftPrefab;
    public Grid? mGoodsGrid;
    public Label? mLabelCardTimeCountDown;
    public WaysToMore? mDiamondWays;

    private int _secondsOfHeroes;

    /// <param name="isGetMore">What the player wants more of.</param>
    public void Open(enMessageGetMoreType isGetMore)
    {
        HandleCurrencyRefreshEvent(0, null);
        mDiamondWays.IfExists()?.SetDisplay(Currencies.Diamonds);
        ShowWelcome(Own.Shop?.StoreOffers ?? []);
        ShowOffers();
        JumpTo(isGetMore);
    }

    public void JumpTo(enMessageGetMoreType isGetMore)
    {
        AnalyticsManager.GetInstance().Event("store_opened", ("type", $"{isGetMore}"));
        mTabControl.IfExists()?.OnClickTab(isGetMore switch
        {
            enMessageGetMoreType.enType_Piece => 1,
            enMessageGetMoreType.enType_SkillPiece or enMessageGetMoreType.enType_Chest => 2,
            enMessageGetMoreType.enType_Gold => 3,
            enMessageGetMoreType.enType_Diamond => 4,
            _ => 0,
        });
    }

    public void OnClickTab0() => JumpTo(enMessageGetMoreType.enType_Null);

    public void OnClickTab1() => JumpTo(enMessageGetMoreType.enType_Piece);

    public void OnClickTab2() => JumpTo(enMessageGetMoreType.enType_SkillPiece);

    public void OnClickTab3() => JumpTo(enMessageGetMoreType.enType_Gold);

    public void OnClickTab4() => JumpTo(enMessageGetMoreType.enType_Diamond);

    public void HiddenClick() => DraskShopSgl.PopHidden();

    public void OnBazaarClick() => Doors.Ask(enFunctionOpen.KEY_PLACE_STORE);

    protected override void Created()
    {
        this.Listen(GlobalEventDef.EVENT_GLOBAL_REFRESH_PROPRERTY, HandleCurrencyRefreshEvent);
        this.Listen(GlobalEventDef.EVENT_GLOBAL_CMD_BUY_SHOPITEM_FINISH, HandleBuyShopItemFinishEvent);
        this.Listen(GlobalEventDef.EVENT_BUY_TOKEN_SUCCESS, (_, _) => ShowGoods());
        this.Listen(GlobalEventDef.EVENT_GLOBAL_CMD_QUERY_ASSETS, (_, _) => ShowOffers());
        this.Listen(GlobalEventDef.EVENT_SHOP_QUERY_EVERYDAY_REFRESH, HandleShopEveryDayRefresh);
        this.Listen(GlobalEventDef.EVENT_SHOP_QUERY_REFRESH, (_, args) => HandleOffers((EventArgs_ShopRefresh)args!));
    }

    /// <param name="iEventID">0 shows everything at once, without counting. So does a chest that covers the shop.</param>
    private void HandleCurrencyRefreshEvent(int iEventID, object? args)
    {
        if (Own.Info is not { } profile)
        {
            return;
        }

        var isCounted = iEventID != 0 && DraskChestSgl.GetInstanceWithoutCreate() is null;
        DraskNumAnimationScript.ShowAmount(mLabelGold, profile.mGold, enSound.KEY_COIN, isCounted);
        DraskNumAnimationScript.ShowAmount(mLabelDiamond, profile.mDiamond, enSound.KEY_GEM, isCounted);
        DraskNumAnimationScript.ShowAmount(mLabelSteel, profile.mIron, enSound.KEY_STONE, isCounted);
        DraskNumAnimationScript.ShowAmount(mLabelEnergy, profile.mSource, enSound.KEY_WOOD, isCounted);
    }

    private void HandleBuyShopItemFinishEvent(int iEventID, object? args)
    {
        if (args is EventArgs_Buy_ShopItem_Finish { shopType: enDraskShopItemType.enDraskShopItemType_VAULT } exchange && mGoldIconObj.Exists()
            && Array.Find(mDiamondToGoldItems, cell => cell.mID == exchange.mShopID) is { } sold)
        {
            var coins = sold.mID == SmallestGold ? 10 : 15;
            UICommonGoldAnimationSgl.GetInstance().Open(enTypeCommonGoldAnimation.enTypeCommonGoldAnimation_Gold, coins, sold.Object, mGoldIconObj);
        }

        ShowGoods();
    }

    /// <summary>Shows all goods, and asks which looks cost less: with a new week others do.</summary>
    private void ShowOffers()
    {
        ShowGoods();
        Own.Shop?.SendQueryShop(enShopItemType.enShopItemType_Skin);
    }

    /// <summary>Prices rise and offers run out with each purchase.</summary>
    private void ShowGoods()
    {
        FillGoods();
        Fill(
            mDiamondToGoldItems, ShopFactory.GetInstance().GetAllDiamondToGoldItemList().Select(row => row.mID), enDraskShopItemType.enDraskShopItemType_VAULT);
        mDoubleGoldItem.IfExists()?.SetDisplay(KnownNumbers.GoldDoubler, enDraskShopItemType.enDraskShopItemType_DoubleGold);
        mPassTokenItem.IfExists()?.SetDisplay(KnownNumbers.SeasonToken, enDraskShopItemType.enDraskShopItemType_TopUp);
        mPassTokenItem.IfExists()?.Object.Active = !SeasonToken.IsOwned;
        mBazaarRedObj.IfExists()?.Active = SeasonToken.HasGift;
        mPurpleGift.IfExists()?.PuroleGiftRefresh();
        Own.Shop?.SendQueryEveryDayShop(enShopItemType.enShopItemType_Tank);
        Own.Shop?.SendQueryStoreListRequest();
    }

    private void FillGoods()
    {
        // The doubler has a place of its own.
        var rows = ShopFactory.GetInstance().GetAllShopItemList()
            .FindAll(row => row.mbBuy != 0 && row.mShopCost.Length > 0 && row.mID != KnownNumbers.GoldDoubler);
        var columns = mNewPlayerGiftObj.IfExists()?.Active == true ? Columns - 1 : Columns;
        mGoodsGrid.IfExists()?.Columns = columns;
        Fill(mShopItems, rows.Take(columns * Lines).Select(row => row.mID), enDraskShopItemType.enDraskShopItemType_Buy);
        Fill(mChestItems, rows.Where(row => row.mChestDetail.Length > 0).Select(row => row.mID), enDraskShopItemType.enDraskShopItemType_Buy);
    }

    /// <summary>The gifts of the bazaar have come, or looks that cost less this week.</summary>
    private void HandleOffers(EventArgs_ShopRefresh offers)
    {
        if (offers.goods is null)
        {
            ShowWelcome(offers.data);
        }

        FillGoods();
    }

    private void ShowWelcome(List<StoreItem> offers)
    {
        var gift = offers.Find(static offer => offer is { iType: enStoreType.enStoreType_NewPlayerGift, iRemaindSec: > 0 });
        mNewPlayerGiftObj.IfExists()?.Active = gift is not null;
        if (gift is not null && mNewPlayerGiftObj.Exists())
        {
            var panel = mNewPlayerGiftObj.GetBelow<DraskNewPlayerGiftScript>(hidden: true)
                ?? mNewPlayerGiftPrefab?.Create(mNewPlayerGiftObj).Get<DraskNewPlayerGiftScript>();
            panel?.SetDisplayLimitTime(Cells.Int(gift.strProductID), gift.iRemaindSec);
        }
    }

    private static void Fill(DraskShopItemScript[] cells, IEnumerable<int> offers, enDraskShopItemType type)
    {
        var shown = offers.Take(cells.Length).ToList();
        for (var place = 0; place < cells.Length; place++)
        {
            cells[place].Object.Active = place < shown.Count;
            if (place < shown.Count)
            {
                cells[place].SetDisplay(shown[place], type);
            }
        }
    }

    private void HandleShopEveryDayRefresh(int iEventID, object? args)
    {
        if (args is not EventArgs_ShopEveryDayRefresh { data: { iShopItemType: enShopItemType.enShopItemType_Tank } offers })
        {
            return;
        }

        for (var place = 0; place < mBuyHeroItems.Length; place++)
        {
            mBuyHeroItems[place].Object.Active = place < offers.szShopList.Count;
            if (place < offers.szShopList.Count)
            {
                var offer = offers.szShopList[place];
                mBuyHeroItems[place].SetDisplay(offer.iProductID, enDraskShopItemType.enDraskShopItemType_Hero, offer.bAlreadyBuy);
            }
        }

        _secondsOfHeroes = offers.iShopLeftTime;
        Cancel(CountDown);
        Every(0, 1, CountDown, realTime: true);
    }

    private void CountDown()
    {
        mLabelCardTimeCountDown.IfExists()?.Text =
            LocManager.GetInstance().Format(NewHeroesIn, GameTool.GetInstance().GetFreeChestDscTimeBySecond(Math.Max(_secondsOfHeroes, 0)));
        if (_secondsOfHeroes-- < -SecondsAfterMidnight)
        {
            Cancel(CountDown);
            Own.Shop?.SendQueryEveryDayShop(enShopItemType.enShopItemType_Tank);
        }
    }
}

[Screen("DraskShop", enFuncName.enFuncName_DraskShop, hidesBottom: true)]
public sealed class DraskShopSgl : ScreenSgl<DraskShopSgl, DraskShopScript>
{
    public void Open(enMessageGetMoreType isGetMore) => Show()?.Open(isGetMore);
}
