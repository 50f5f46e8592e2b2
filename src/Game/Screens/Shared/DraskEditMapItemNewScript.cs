using Pimm.Engine.Ui;
using Pimm.Game.Base;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Shared;

/// <summary>Something that can be built, or an offer of the day: what it is, and what it costs.</summary>
public sealed class DraskEditMapItemNewScript : ZqBaseCellScript
{
    private const int LevelText = 1449, Unknown = 110, OpensLater = 128, SoldOut = 1911, AllBuilt = 98304, BuildFirst = 96120, NoRoom = 382, MergeText = 2353;

    private const int SmallMerge = 3, LargeMerge = 5, Egg = 561;

    private const int JustToBeSure = 571, NotNow = 1312, BuyText = 1311, CostsByNow = 93415;

    public Label? mLabelName;
    public Label? mLabelDes;

    /// <summary>When it opens.</summary>
    public Label? mLabelDes2;
    public Label? mLabelLevelDes;

    /// <summary>Where the model stands.</summary>
    public SceneObject? mTexture;

    public SceneObject? mSuoObj;

    /// <summary>The price.</summary>
    public SceneObject? mBottomObj;
    public Sprite? mSpriteIcon;
    public Label? mLabelNeedIcon;

    /// <summary>How many the player has bought, of how many.</summary>
    public Label? mLabelShopCount;

    /// <summary>For blocks that can merge: how many at once.</summary>
    public SceneObject? mStoreBg;
    public Label? mLabelMerge;

    /// <summary>Loses its colours with what can't be had.</summary>
    public Widget? mSpriteBg;

    private int _shop, _price;
    private Rows.ItemItem? _currency;

    /// <summary>The material that a building costs now; "" for what is sold otherwise.</summary>
    private string _need = "";

    /// <summary>The price of an offer that was bought today and costs more since; "" for all else.</summary>
    private string _risen = "";

    /// <summary>The block; 0 for what nobody knows yet.</summary>
    public int m_BlockID { get; private set; }

    public bool m_bCanClick { get; private set; }

    /// <summary>The price as the player saw it, if it grows with what stands on the island.</summary>
    public string mStrCost { get; private set; } = "";

    /// <summary>Told how a purchase of this cell ended.</summary>
    [NotAValue]
    public PurchaseEnd? Bought { get; set; }

    public static bool IsUnlocked(Rows.BuildingBuildItem building) =>
        Math.Max(Own.Info?.mPlayerLevel ?? 0, 1) >= building.mUnlockLv && MissingBefore(building) == 0;

    /// <summary>The building that has to stand before this one; 0 when it does, in whatever level.</summary>
    private static int MissingBefore(Rows.BuildingBuildItem building) =>
        Cells.Int(BuildingLvUpFactory.GetInstance().BuildingLvUpItem(building.mBuildingId)?.mLockBuilding ?? "") is > 0 and var first
        && PlayerIsland.Now is { IsLoaded: true } island && !island.Blocks.Any(tile => tile.Value.m_num > 0 && BuildingRules.IsSameOrBetter(tile.Key, first))
        ? first
        : 0;

    public static bool IsSoldOut(Rows.BuildingBuildItem building) =>
        ShopFactory.GetInstance().GetShopItem(building.mShopId) is { } row && LeftOf(row, Own.Info?.CountBought(row.mID) ?? 0) < 1;

    /// <summary>Shows a building.</summary>
    public void SetDisPlay(Rows.BuildingBuildItem data)
    {
        m_BlockID = data.mBuildingId;
        (_shop, _need, _risen, m_bCanClick) = (data.mShopId, "", "", IsUnlocked(data));
        ShowElement(hasLevel: m_bCanClick);
        mSuoObj.IfExists()?.Active = !m_bCanClick;
        mBottomObj.IfExists()?.Active = m_bCanClick;
        mLabelDes.IfExists()?.Object.Active = m_bCanClick;
        mLabelDes2.IfExists()?.Object.Active = !m_bCanClick;
        mLabelShopCount.IfExists()?.Text = "";
        mSpriteBg.IfExists()?.Grey = !m_bCanClick;
        if (!m_bCanClick)
        {
            mLabelDes2.IfExists()?.Text = MissingBefore(data) is > 0 and var first
                ? LocManager.GetInstance().Format(BuildFirst, ElementFactory.NameOf(ElementFactory.GetInstance().ElementItem(first)))
                : WhenOpen(data.mUnlockLv);
        }
        else if (ShopFactory.GetInstance().GetShopItem(_shop) is { } row)
        {
            var bought = Own.Info?.CountBought(row.mID) ?? 0;
            _need = ShowPrice(row, bought);
            ShowCount(row, bought, AllBuilt, StandingOf(data.mBuildingId));
        }
    }

    /// <summary>Shows an offer of the day.</summary>
    public void SetDisPlay(ShopItem data)
    {
        mSuoObj.IfExists()?.Active = false;
        mLabelDes2.IfExists()?.Object.Active = false;
        if (ShopFactory.GetInstance().GetShopItem(data.iProductID) is not { mItemType: (int)enShopItemType.enShopItemType_Element } row)
        {
            return;
        }

        (_shop, _need, m_BlockID, m_bCanClick) = (row.mID, "", row.mItemID, true);
        ShowElement();
        var cost = ShowPrice(row, data.iAlreadyBuyCount);
        _risen = data.iAlreadyBuyCount > 0 && row.mBuyAdd > 0 ? cost : "";
        ShowCount(row, data.iAlreadyBuyCount, SoldOut);
    }

    /// <summary>Shows a kind of block that the player has, and how many of them can merge. Three make one, five make two if there is room.</summary>
    public void SetDisPlay(int blockId, int num)
    {
        (m_BlockID, m_bCanClick) = (blockId, false);
        ShowElement();
        mSuoObj.IfExists()?.Active = false;
        mLabelDes2.IfExists()?.Object.Active = false;
        mBottomObj.IfExists()?.Active = false;
        mLabelShopCount.IfExists()?.Text = $"x{num}";
        mStoreBg.IfExists()?.Active = num >= SmallMerge;
        var room = blockId == Egg ? GameTool.AddPimmNum() : GameTool.AddHeroNum();
        mLabelMerge.IfExists()?.Text = LocManager.GetInstance().Format(MergeText, room == 1 || num < LargeMerge ? SmallMerge : LargeMerge);
    }

    public void OnBuyClick()
    {
        if (!m_bCanClick)
        {
            return;
        }

        if (_currency is { } currency && Holdings.Of(currency.mID) < _price)
        {
            OfferMore(currency, _price);
        }
        else if (m_BlockID == 0)
        {
            Log.Error("不能放");
        }
        else if (!TileMapEditorManager.GetInstance().HasSpaceToCreateBlock(m_BlockID))
        {
            Feedback.Warn(NoRoom);
        }
        else
        {
            var (shop, cost, onEnd) = (_shop, mStrCost, Bought);
            if (_risen.Length > 0)
            {
                // A soul gem now costs what the player earns in days, and he may not have seen that.
                var question = LocManager.GetInstance().Format(CostsByNow, GameTool.Grouped(_price));
                Question.Ask(question, Buy, title: JustToBeSure, no: NotNow, yes: BuyText, cost: _risen);
            }
            else
            {
                Buy();
            }

            void Buy() => Own.Shop?.SendBuyShopItemRequest(shop, strCost: cost, onEnd: onEnd);
        }
    }

    /// <summary>Whoever lacks material for a building can pay with diamonds in its place. Of everything else he reads where it comes from.</summary>
    private void OfferMore(Rows.ItemItem currency, int price)
    {
        if (BuildingLvUpFactory.GetInstance().GetAddSource(_need) is var missing && (missing.Iron > 0 || missing.Source > 0)
            && TileMapEditorManager.GetInstance().HasSpaceToCreateBlock(m_BlockID))
        {
            var (building, shop, cost, onEnd) = (m_BlockID, _shop, mStrCost, Bought);
            MaterialOffer.Open(missing.Iron, missing.Source, () => BuyWithDiamonds(building, shop, cost, onEnd), ShowWays);
        }
        else
        {
            ShowWays();
        }

        void ShowWays() => CoinInfoPanelSgl.isEnoughItem(currency, price, isShowCoinInfo: true);
    }

    private static void BuyWithDiamonds(int building, int shop, string cost, PurchaseEnd? onEnd) => Own.Shop?.SendElementChangeItemRequest(
        building,
        enExchangeCommand.enExchange_DiamondToMaterial_ImmediatelyCreateItem,
        blockid: 0,
        paid =>
        {
            if (paid is not null)
            {
                Own.Shop?.SendBuyShopItemRequest(shop, strCost: cost, onEnd: onEnd);
            }
        });

    private void ShowElement(bool hasLevel = false)
    {
        var texts = LocManager.GetInstance();
        var row = ElementFactory.GetInstance().ElementItem(m_BlockID);
        mLabelName.IfExists()?.Text = m_BlockID == 0 ? "???" : ElementFactory.NameOf(row);
        mLabelDes.IfExists()?.Text = m_BlockID == 0 ? texts.GetText(Unknown) : ElementFactory.UseOf(row);
        mLabelLevelDes.IfExists()?.Text = hasLevel && row is { mBlockLv: >= 1 } ? texts.Format(LevelText, row.mBlockLv) : "";
        if (mTexture.Exists())
        {
            ElementDisplay.ShowModel(m_BlockID, mTexture);
        }
    }

    /// <returns>The price as a cell of a table.</returns>
    private string ShowPrice(Rows.ShopItem row, int bought)
    {
        var cost = "";
        (mStrCost, _currency, _price) = ("", null, 0);
        foreach (var award in ItemFactory.GetInstance().CSVStringToAwardUnitList(row.mShopCost))
        {
            if ((enPropId)award.iId is not (enPropId.enPropId_CostIron or enPropId.enPropId_CostSource or enPropId.enPropId_Diamond or enPropId.enPropId_Gold))
            {
                continue;
            }

            var growsWithIsland = row.mPriceIncreaseFactor >= 1 && m_BlockID >= 1;
            _price = award.iVal + (growsWithIsland
                ? row.mPriceIncreaseFactor * TileMapEditorManager.GetInstance().m_tileMapEdit.GetSameTypeBlocksSumLvInMap(m_BlockID)
                : bought * row.mBuyAdd);
            cost = $"{(int)award.iType}#{award.iId}#{_price}";
            mStrCost = growsWithIsland ? cost : "";
            _currency = ItemFactory.GetInstance().GetItem(award.iId, award.iType, 0);
        }

        mBottomObj.IfExists()?.Active = _currency is not null;
        if (_currency is not null)
        {
            mSpriteIcon.IfExists()?.Image = _currency.mSmallArtID;
            mLabelNeedIcon.IfExists()?.Text = GameTool.Grouped(_price);
            mLabelNeedIcon.IfExists()?.Color = Holdings.Of(_currency.mID) >= _price ? Color.White : GameTool.Missing;
        }

        return cost;
    }

    /// <param name="nothingLeft">What it says of things of which there are no more.</param>
    /// <param name="standing">How many there are, if more than were bought: some stand there from the beginning.</param>
    private void ShowCount(Rows.ShopItem row, int bought, int nothingLeft, int standing = 0)
    {
        var isSoldOut = LeftOf(row, bought) < 1;
        m_bCanClick &= !isSoldOut;
        mSpriteBg.IfExists()?.Grey = isSoldOut;
        mLabelShopCount.IfExists()?.Text = isSoldOut ? LocManager.GetInstance().GetText(nothingLeft)
            : row is { mbBuy: not 0, mBuyCount: 0 } ? ""
            : $"{Math.Max(standing, bought)}/{Math.Max(standing, bought) + LeftOf(row, bought)}";
    }

    /// <summary>How many more can be bought. Rows that aren't marked for sale can be had once.</summary>
    private static int LeftOf(Rows.ShopItem row, int bought) => row switch
    {
        { mbBuy: 0 } => 1 - bought,
        { mBuyCount: 0 } => int.MaxValue,
        _ => row.mBuyCount - bought,
    };

    /// <summary>In whatever level, and also while it is being built or waits in a bubble.</summary>
    private static int StandingOf(int building) => PlayerIsland.Now is { IsLoaded: true } island
        ? island.Blocks.Where(tile => TypeOf(tile.Key) == TypeOf(building)).Sum(tile => tile.Value.m_num)
            + island.Bubbles.Count(bubble => TypeOf(bubble) == TypeOf(building))
        : 0;

    private static int TypeOf(int element) => ElementFactory.GetInstance().ElementItem(element)?.mTypeId ?? 0;

    private static string WhenOpen(int level) => PVEFactory.GetInstance() is var stages && stages.LastStageBefore(level) is { } last
        ? LocManager.GetInstance().Format(OpensLater, stages.NameOf(last))
        : LocManager.GetInstance().Format(LevelText, level);
}
