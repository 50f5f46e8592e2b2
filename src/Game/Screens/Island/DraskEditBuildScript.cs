using Pimm.Core;
using Pimm.Core.Events;
using Pimm.Engine.Ui;
using Pimm.Game.Base;
using Pimm.Game.Config;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Island;

/// <summary>What the player can build, a page for each kind, and the offers of the day.</summary>
public sealed class DraskEditBuildScript : Component
{
    private const int Offers = 3, Bought = 1125;

    public ZqGridScript? mGrid;
    public List<Toggle> mTabs = [];

    /// <summary>The dots of the pages.</summary>
    public List<SceneObject> mRedTips = [];

    /// <summary>The page to open on.</summary>
    public int mDefaultIndex;

    private List<Rows.BuildingBuildItem> mMapBuildTypeList = [];
    private bool isInit;

    /// <summary>Shown on the way to here while there is something new on a page.</summary>
    [NotAValue]
    public SceneObject? mainRed { get; set; }

    /// <summary>The page that is shown.</summary>
    public int mTypeIndex { get; private set; }

    [NotAValue]
    public List<ShopItem> mShopItemList { get; private set; } = [];

    private static string UserUUID => Preferences.GetString(LocalConstKey.UserUUID);

    /// <summary>Asks for the offers of the day.</summary>
    public static void QueryOffers() => Own.Shop?.SendQueryEveryDayShop(enShopItemType.enShopItemType_Element);

    /// <summary>Prepares the panel, which was just shown, and asks for the offers of the day.</summary>
    public void SetDisplay()
    {
        QueryOffers();
        if (!isInit && mGrid.Exists())
        {
            isInit = true;
            mGrid.onSetCell += HandleSetCell;
        }

        RefreshDataByType(mDefaultIndex < 0 ? 1 : mDefaultIndex, isUpdate: false);
    }

    /// <summary>Opens a page.</summary>
    public void JumpTo(int index) => RefreshDataByType(index, isUpdate: false);

    /// <param name="isUpdate">Keeps the place to which the player has scrolled.</param>
    public void RefreshDataByType(int index, bool isUpdate)
    {
        (mTypeIndex, mDefaultIndex) = (index, index);
        mMapBuildTypeList = index == Offers ? [] : BuildingLvUpFactory.GetInstance().BuildingBuildItemByType(BuildingNews.Pages[index]);
        for (var tab = 0; tab < mTabs.Count; tab++)
        {
            mTabs[tab].On = tab == index;
        }

        MarkSeen(index);
        if (mGrid.Exists())
        {
            mGrid.SetCount(index == Offers ? mShopItemList.Count : mMapBuildTypeList.Count, bResetMode: !isUpdate);
            if (!isUpdate)
            {
                mGrid.ResetInitPos();
            }
        }
    }

    public Vector3 GetItemPos(int index) => mGrid.IfExists()?.GetData(index)?.Object.Position ?? Vector3.Zero;

    /// <summary>Has the player the wood and energy for it?</summary>
    public static bool IsCanBuild(Rows.BuildingBuildItem blockBuildItem) =>
        BuildingLvUpFactory.GetInstance().GetAddSource(blockBuildItem.mBuildNeed) is { Iron: <= 0, Source: <= 0 };

    /// <summary>Marks the pages on which something waits that the player hasn't seen.</summary>
    public void SetMainRed()
    {
        var isAny = false;
        for (var index = 0; index < BuildingNews.Pages.Length; index++)
        {
            var isNew = BuildingNews.SeenOn(index) != Known(index) && HasSomething(index);
            mRedTips.ElementAtOrDefault(index).IfExists()?.Active = isNew;
            isAny |= isNew;
        }

        mainRed.IfExists()?.Active = isAny;
    }

    /// <summary>Takes the offers of the day. New ones are news.</summary>
    public void SetOffers(CMD_QUERY_EVERYDAY_SHOP_SC reply)
    {
        mShopItemList = [.. reply.szShopList];
        var offers = string.Join('#', mShopItemList.Select(static offer => offer.iProductID));
        var key = UserUUID + "_BuildOffers";
        if (Preferences.GetString(key) != offers)
        {
            Preferences.Set(key, offers);
            BuildingNews.Forget(Offers);
        }

        if (HomeView.IsBuilding && mTypeIndex == Offers)
        {
            RefreshDataByType(Offers, isUpdate: true);
        }
        else
        {
            SetMainRed();
        }
    }

    /// <summary>What one of the cells has asked for is paid, whether the panel is still open or not. Null when it was refused.</summary>
    public void OnBought(EventArgs_Buy_ShopItem_Finish? purchase)
    {
        if (purchase is { } bought && ShopFactory.GetInstance().GetShopItem(bought.mShopID) is { } row)
        {
            Build(bought, row);

            // The next one may cost more before the server has told its offers again.
            mShopItemList.Find(offer => offer.iProductID == row.mID)?.iAlreadyBuyCount += 1;
        }

        Refresh();
        if (HomeView.IsBuilding)
        {
            QueryOffers();
        }
    }

    /// <summary>What can be had changes with what the player owns, and with what stands on the island.</summary>
    public void Refresh()
    {
        if (HomeView.IsBuilding)
        {
            RefreshDataByType(mTypeIndex, isUpdate: true);
        }
    }

    private static void Build(EventArgs_Buy_ShopItem_Finish bought, Rows.ShopItem row)
    {
        Feedback.GoodNews(Bought);
        var isWorkshop = BuildingLvUpFactory.GetInstance().BuildingBuildItemByShopId(bought.mShopID).mBuildingType == 2;
        var block = isWorkshop && bought.awardUnit is [var award, ..] ? award.iId : row.mItemID;
        AnalyticsManager.GetInstance().Event("build", $"{block}");
        GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_BUILD_BLOCK, block);
    }

    private void HandleSetCell(ZqBaseCellScript cell)
    {
        if (cell is not DraskEditMapItemNewScript item)
        {
            return;
        }

        item.Bought = OnBought;
        var index = cell.Index;
        if (mTypeIndex == Offers)
        {
            item.SetDisPlay(mShopItemList[index]);
        }
        else
        {
            item.SetDisPlay(mMapBuildTypeList[index]);
        }
    }

    private bool HasSomething(int index) => index == Offers
        ? mShopItemList.Exists(static offer => !offer.bAlreadyBuy)
        : BuildingLvUpFactory.GetInstance().BuildingBuildItemByType(BuildingNews.Pages[index]).Exists(static row =>
            DraskEditMapItemNewScript.IsUnlocked(row) && !DraskEditMapItemNewScript.IsSoldOut(row) && IsCanBuild(row));

    private void MarkSeen(int index)
    {
        if (HasSomething(index))
        {
            BuildingNews.See(index, Known(index));
        }

        SetMainRed();
    }

    /// <summary>What can be had on a page by now: won stages bring more.</summary>
    private static string Known(int index) => index == Offers
        ? "true"
        : $"{BuildingLvUpFactory.GetInstance().BuildingBuildItemByType(BuildingNews.Pages[index]).Count(DraskEditMapItemNewScript.IsUnlocked)}";
}
