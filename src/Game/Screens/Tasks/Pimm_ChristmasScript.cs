using Pimm.Core;
using Pimm.Core.Events;
using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Screens.Island;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Tasks;

/// <summary>The stall of the feast: things for lanterns, and presents for diamonds.</summary>
public sealed class Pimm_ChristmasScript : Component
{
    /// <summary>What is left of the feast, as the assets say it.</summary>
    private const int HolidayCountdown = 4;

    private const int ForLanterns = 93324, Presents = 93325, EndsIn = 2198;
    private const int Diamonds = 1008, Lanterns = 2014, SecondsOfHour = 3600;

    public UITabList? mTabList;
    public HolidayOfferScript[] mOffers = [];
    public PimmCurrencyPropertyScript? mCurrencyProperty;
    public Label? mLabelTime;

    private int mTypeIndex;

    /// <param name="index">A page; below 0 the first.</param>
    public void SetDisplay(int index)
    {
        mTypeIndex = Math.Max(index, 0);
        mCurrencyProperty.IfExists()?.SetDisplay(Diamonds, Lanterns);
        if (mTabList.Exists())
        {
            mTabList.SetTabList([ForLanterns, Presents]);
            mTabList.onTabDelegate = RefreshDataByType;
            mTabList.SetDisplay(mTypeIndex, null);
        }

        var left = TimeManager.GetInstance().GetLeftTimeByUUID(HolidayCountdown);
        mLabelTime.IfExists()?.Text = LocManager.GetInstance().Format(EndsIn, GameTool.GetInstance().GetDscTimeByHour(left / SecondsOfHour));
        RefreshDataByType(mTypeIndex);
    }

    public void OnBack() => Pimm_ChristmasSgl.PopHidden();

    protected override void Created() => this.Listen(GlobalEventDef.EVENT_GLOBAL_CMD_QUERY_ASSETS, (_, _) => RefreshDataByType(mTypeIndex));

    private void RefreshDataByType(int page)
    {
        mTypeIndex = page;
        var offers = Cells.Ints(PlayerFactory.GetInstance().GetGlobalValue(page == 0 ? enGlobal.KEY_CHIRSMAS_ITME2 : enGlobal.KEY_CHIRSMAS_ITME3))
            .Select(ShopFactory.GetInstance().GetShopItem).OfType<Rows.ShopItem>().ToList();
        foreach (var (place, cell) in mOffers.Index())
        {
            cell.Object.Active = place < offers.Count;
            if (place < offers.Count)
            {
                cell.SetDisplay(offers[place]);
                cell.Bought = () => RefreshDataByType(mTypeIndex);
            }
        }
    }
}

/// <summary>Something that is sold only during the feast.</summary>
public sealed class HolidayOfferScript : Component
{
    private const int Sold = 1699, ItsYours = 1125;

    public Label? mLabelName;
    public RewardRow? mGoods;
    public Button? mBtn;
    public Sprite? mSpriteCurrency;
    public Label? mLabelCost;
    public Label? mLabelCount;
    public SceneObject? mPriceObj;
    public Label? mLabelHasSale;

    private Rows.ShopItem? _row;

    [NotAValue]
    public Action? Bought { get; set; }

    private static PlayInfoData? Profile => GameManager.GetInstance().GetActor()?.GetPlayInfoData();

    public void SetDisplay(Rows.ShopItem row)
    {
        _row = row;
        var texts = LocManager.GetInstance();
        var bought = Profile?.CountBought(row.mID) ?? 0;
        var isSold = row.mBuyCount > 0 && bought >= row.mBuyCount;
        mGoods.IfExists()?.SetDisPlay(row.mGiftDisplay.Length > 0 ? row.mGiftDisplay : $"{(int)enAwardType.enAwardType_Item}#{row.mItemID}#{row.mCount}");
        mLabelName.IfExists()?.Text = row.mNameLocID > 0 ? texts.GetText(row.mNameLocID) : ItemFactory.NameOf(ItemFactory.GetInstance().GetItem(row.mItemID));
        mLabelCount.IfExists()?.Text = row.mBuyCount > 1 ? $"{bought}/{row.mBuyCount}" : "";
        mPriceObj.IfExists()?.Active = !isSold;
        mLabelHasSale.IfExists()?.Object.Active = isSold;
        mLabelHasSale.IfExists()?.Text = texts.GetText(Sold);
        mBtn.IfExists()?.Usable = !isSold;
        if (ShopFactory.GetInstance().PriceOf(row.mID, bought) is { } price)
        {
            mSpriteCurrency.IfExists()?.Image = price.Currency.mSmallArtID;
            mLabelCost.IfExists()?.Text = $"{price.Count}";
            mLabelCost.IfExists()?.Color = Holdings.Of(price.Currency.mID) >= price.Count ? Color.White : GameTool.Missing;
        }
    }

    public void OnBuyClick()
    {
        if (_row is { } row && ShopFactory.GetInstance().PriceOf(row.mID, Profile?.CountBought(row.mID) ?? 0) is { } price
            && CoinInfoPanelSgl.isEnoughItem(price.Currency, price.Count, isShowCoinInfo: true))
        {
            GameManager.GetInstance().GetActor()?.GetSubSystem<ShopSystem>()?.SendBuyShopItemRequest(row.mID, 0, 0, "", HandleBought);
        }
    }

    private void HandleBought(EventArgs_Buy_ShopItem_Finish? purchase)
    {
        if (purchase?.awardUnit is not { Count: > 0 } awards)
        {
            return;
        }

        Feedback.GoodNews(ItsYours);
        Gains.Bring(awards);
        UIRewardsShowSgl.GetInstance().Open(awards);
        if (this.Exists())
        {
            Bought?.Invoke();
        }
    }
}

[Screen("PimmChristmas", enFuncName.enFuncName_Pimm_Christmas)]
public sealed class Pimm_ChristmasSgl : OverIslandSgl<Pimm_ChristmasSgl, Pimm_ChristmasScript>
{
    public void Open(int index) => Show()?.SetDisplay(index);

    [Door(enFunctionOpen.KEY_PLACE_HOLIDAY)]
    private static void Enter(enFunctionOpen function) => GetInstance().Open(-1);
}
