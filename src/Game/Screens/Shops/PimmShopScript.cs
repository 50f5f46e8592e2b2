using Pimm.Core.Events;
using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Guide;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Shops;

/// <summary>The shops whose goods change every day. Each number is also the server's.</summary>
public enum PimmShopTap
{
    PimmShopTap_Main,
    PimmShopTap_Arena,
    PimmShopTap_Union,
    PimmShopTap_Maze,
    PimmShopTap_Foreign,
}

/// <summary>
/// Goods of the day for gold, and for the money of the arena, of clans, of the maze and of foreign lands. A shop is there once the
/// place is where its money comes from. Offers for a while are in <see cref="PimmStoreScript"/>, heroes and skins in <see cref="UITankShopScript"/>.
/// </summary>
public sealed class PimmShopScript : Component
{
    private const int NewGoodsIn = 743;
    private const float FirstPause = 2, LongestPause = 60;

    /// <summary>How long it takes to see new goods. Whoever clicks twice before that wants to pay once.</summary>
    private const float SecondsToSee = 1;

    /// <summary>By shop: the text of its tab, the place where its money comes from, and that money.</summary>
    private static readonly (int Name, enFunctionOpen? Place, int Money)[] Shops =
    [
        (37011, null, 0),
        (37014, enFunctionOpen.KEY_FUNCTION_ARENA, 2004),
        (37017, enFunctionOpen.KEY_FUNCTION_UNION, 2005),
        (37013, enFunctionOpen.KEY_FUNCTION_EXOTIC, 2006),
        (37018, enFunctionOpen.KEY_FUNCTION_EXOTIC, Currencies.TravelCoins),
    ];

    public UITabList? mTabList;
    public SceneObject? mGoods;
    public Template? mPimmShopItem;
    public PimmCurrencyPropertyScript? mPimmCurrentProperty;
    public Label? mLabelUpdateTime;
    public Label? mLabelUpdateDiamond;

    private PimmShopTap mTap;
    private int iTime;
    private float _pause = FirstPause;
    private bool _hasJustPaid;

    private static int PriceOfNewGoods => PlayerFactory.GetInstance().GetGlobalInt(enGlobal.KEY_SHOP_RESET);

    public void Open(PimmShopTap tap)
    {
        GuideManager.GuideStepFinish(enGuide.GuideShop, 2);
        if (mTabList.Exists())
        {
            mTabList.SetTabList(Shops.Select(shop => shop.Name));
            mTabList.onTabDelegate = index => Show((PimmShopTap)index);
            foreach (var (index, item) in mTabList.mListItem.Index())
            {
                item.Object.Active = Shops[index].Place is not { } place || CoinInfoPanel.IsWayOpen((int)place);
            }
        }

        Show(tap);
    }

    /// <summary>Pays for other goods.</summary>
    public void OnRefreshShopClick()
    {
        if (!_hasJustPaid && CoinInfoPanelSgl.isEnoughItem(ItemFactory.GetInstance().GetItem(Currencies.Diamonds), PriceOfNewGoods, isShowCoinInfo: true))
        {
            _hasJustPaid = true;
            After(SecondsToSee, () => _hasJustPaid = false, realTime: true);
            Own.Shop?.SendQuerySpecialShop((enShopType)mTap, true);
        }
    }

    public void OnCloseClick() => PimmShopSgl.PopHidden();

    protected override void Created()
    {
        this.Listen(GlobalEventDef.EVENT_PIMM_SHOP_QUERY_REFRESH, (_, args) => SetDisplay((args as EventArgs_ShopSpecialRefresh?)?.data));

        // After a new login, what was bought last may be sold.
        this.Listen(GlobalEventDef.EVENT_GLOBAL_CMD_QUERY_ASSETS, (_, _) => Own.Shop?.SendQuerySpecialShop((enShopType)mTap, false));
    }

    private void Show(PimmShopTap tap)
    {
        mTap = tap;
        mTabList.IfExists()?.SetDisplay((int)tap, null);
        var money = Shops[(int)tap].Money;
        mPimmCurrentProperty.IfExists()?.SetDisplay(money == 0 ? [Currencies.Diamonds, Currencies.Gold] : [Currencies.Diamonds, Currencies.Gold, money]);
        Own.Shop?.SendQuerySpecialShop((enShopType)tap, false);
    }

    /// <summary>The answer for another shop comes too late.</summary>
    private void SetDisplay(CMD_QUERY_SPECIAL_SHOP_SC? data)
    {
        if (data is null || (int)data.iShopType != (int)mTap || !mGoods.Exists())
        {
            return;
        }

        mLabelUpdateDiamond.IfExists()?.Text = $"{PriceOfNewGoods}";
        iTime = data.iShopLeftTime;
        _pause = iTime > 0 ? FirstPause : _pause;
        Cancel(AskAgain);
        Cancel(UpdateTime);
        Every(0, 1, UpdateTime, realTime: true);
        mGoods.DestroyChildren();
        foreach (var (place, offer) in data.szShopList.Where(IsKnown).Index())
        {
            if (mPimmShopItem?.Create(mGoods)?.Get<PimmShopItemScript>() is { } cell)
            {
                cell.SetDisplay(offer.iProductID, offer.bAlreadyBuy);
                var pop = cell.Object.Ensure<TweenScale>();
                (pop.From, pop.To, pop.Duration, pop.Delay, pop.Easing) = (Vector3.Zero, Vector3.One, 0.2f, 0.05f * place, Easing.Overshoot);
                pop.Restart();
            }
        }
    }

    private static bool IsKnown(ShopItem offer)
    {
        var isKnown = Purchases.PriceOf(offer.iProductID) is not null;
        if (!isKnown)
        {
            Log.Warning($"Offer {offer.iProductID} has no row or no price");
        }

        return isKnown;
    }

    /// <summary>Until there are goods for some time: an answer can fail, or come just before the server's midnight.</summary>
    private void AskAgain()
    {
        Own.Shop?.SendQuerySpecialShop((enShopType)mTap, false);
        _pause = Math.Min(_pause * 2, LongestPause);
        After(_pause, AskAgain, realTime: true);
    }

    private void UpdateTime()
    {
        if (iTime < 1)
        {
            Cancel(UpdateTime);
            After(_pause, AskAgain, realTime: true);
            return;
        }

        mLabelUpdateTime.IfExists()?.Text =
            $"{LocManager.GetInstance().GetText(NewGoodsIn)} {GameTool.GetInstance().GetFreeChestDscTimeBySecond(iTime--)}";
    }
}

[Screen("PimmShop", enFuncName.enFuncName_Pimm_Shop, hidesBottom: true)]
public sealed class PimmShopSgl : ScreenSgl<PimmShopSgl, PimmShopScript>
{
    public void Open(PimmShopTap tap) => Show()?.Open(tap);

    [Door(enFunctionOpen.KEY_FUNCTION_PIMM_SHOP)]
    private static void Enter(enFunctionOpen function) => GetInstance().Open(PimmShopTap.PimmShopTap_Main);
}
