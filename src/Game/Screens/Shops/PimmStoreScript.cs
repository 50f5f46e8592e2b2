using Pimm.Core.Events;
using Pimm.Game.Player;
using Pimm.Game.Screens.Island;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Shops;

/// <summary>
/// The bazaar: the season token, what is offered for a while or for the day, and where diamonds come from. Goods for the money of the arena,
/// of clans and the like are in <see cref="PimmShopScript"/>, heroes and skins in <see cref="UITankShopScript"/>.
/// </summary>
public sealed class PimmStoreScript : Component
{
    private const int TokenPage = 0, TimePage = 1, DayPage = 2;

    public ZqTabControlScript? mTabControl;
    public PimmCurrencyPropertyScript? mCurrencyProperty;
    public PimmStoreToken? mToken;

    /// <summary>The gift of the token waits, and another page is shown.</summary>
    public SceneObject? mTokenRedObj;
    public StoreTimeGiftItemScript[] mTimeGifts = [];
    public StoreTimeGiftItemScript[] mDayGifts = [];
    public WaysToMore? mDiamondWays;

    private int mTypeIndex;

    /// <param name="index">A page; below 0 the first.</param>
    public void SetDisplay(int index)
    {
        mCurrencyProperty.IfExists()?.SetDisplay(Currencies.Diamonds);
        mDiamondWays.IfExists()?.SetDisplay(Currencies.Diamonds);
        ShowOffers(Own.Shop?.StoreOffers ?? []);
        RefreshDataByType(Math.Max(index, TokenPage));
        AskForOffers();
    }

    public void OnTab(int index) => RefreshDataByType(index);

    public void OnBack() => PimmStorelSgl.PopHidden();

    protected override void Created()
    {
        this.Listen(GlobalEventDef.EVENT_SHOP_QUERY_REFRESH, (_, args) =>
        {
            if (args is EventArgs_ShopRefresh { goods: null, data: { } offers })
            {
                ShowOffers(offers);
            }
        });
        this.Listen(GlobalEventDef.EVENT_BUY_TOKEN_SUCCESS, (_, _) => ShowToken());
        this.Listen(GlobalEventDef.EVENT_GLOBAL_CMD_BUY_SHOPITEM_FINISH, (_, _) => AskForOffers());
        this.Listen(GlobalEventDef.EVENT_GLOBAL_CMD_QUERY_ASSETS, (_, _) => AskForOffers());
    }

    private void RefreshDataByType(int index)
    {
        mTypeIndex = index;
        mTabControl.IfExists()?.OnClickTab(index);
        ShowToken();
    }

    private void ShowToken()
    {
        mToken.IfExists()?.SetDisplay();
        mTokenRedObj.IfExists()?.Active = mTypeIndex != TokenPage && SeasonToken.HasGift;
    }

    private void AskForOffers()
    {
        ShowToken();
        Own.Shop?.SendQueryStoreListRequest();
    }

    /// <summary>A page without offers has no tab.</summary>
    private void ShowOffers(List<StoreItem> offers)
    {
        ShowPage(TimePage, mTimeGifts, offers.FindAll(offer => offer is { iType: enStoreType.enStoreType_LimitTimeGift, iRemaindSec: > 0 }));
        ShowPage(DayPage, mDayGifts, offers.FindAll(offer => offer.iType == enStoreType.enStoreType_LimitCount));
    }

    private void ShowPage(int page, StoreTimeGiftItemScript[] cells, List<StoreItem> offers)
    {
        foreach (var (place, cell) in cells.Index())
        {
            cell.Object.Active = place < offers.Count;
            if (place < offers.Count)
            {
                cell.SetDisPlay(Cells.Int(offers[place].strProductID));
                cell.SetLeftTime(offers[place].iRemaindSec);
                cell.Ended = AskForOffers;
            }
        }

        mTabControl.IfExists()?.mTabs[page].Object.Active = offers.Count > 0;
        if (offers.Count == 0 && mTypeIndex == page)
        {
            RefreshDataByType(TokenPage);
        }
    }
}

[Screen("PimmStore", enFuncName.enFuncName_Pimm_Store)]
public sealed class PimmStorelSgl : OverIslandSgl<PimmStorelSgl, PimmStoreScript>
{
    private const int TokenPage = 0, DiamondPage = 3;

    public void Open(int index) => Show()?.SetDisplay(index);

    [Door(enFunctionOpen.KEY_PLACE_STORE)]
    [Door(enFunctionOpen.KEY_FUNCTION_YUESHENENCI)]
    [Door(enFunctionOpen.KEY_PLACE_MORE_DIAMONDS)]
    [Door(enFunctionOpen.KEY_FUNCTION_TOPUP)]
    private static void Enter(enFunctionOpen function)
    {
        if (function is not (enFunctionOpen.KEY_PLACE_MORE_DIAMONDS or enFunctionOpen.KEY_FUNCTION_TOPUP))
        {
            GetInstance().Open(TokenPage);
        }
        else if (CoinInfoPanel.isFuncitonOpen((int)enFunctionOpen.KEY_PLACE_STORE, isTips: false))
        {
            GetInstance().Open(DiamondPage);
        }
        else
        {
            // Until the bazaar opens, players hear of the other ways to diamonds.
            CoinInfoPanelSgl.GetInstance().Open(Currencies.Item(enPropId.enPropId_Diamond)!.Value);
        }
    }
}
