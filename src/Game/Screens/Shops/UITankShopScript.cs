using Pimm.Core.Events;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Shops;

/// <summary>
/// The plain shop, whose goods stay: heroes, what they wear and fire, runes, and where diamonds come from. Goods of the day are in
/// <see cref="PimmShopScript"/>, offers for a while in <see cref="PimmStoreScript"/>.
/// </summary>
public sealed class UITankShopScript : Component
{
    /// <summary>By their tabs.</summary>
    private static readonly int[] Titles = [206, 207, 208, 93450, 1198];

    private static readonly enShopItemType?[] Kinds =
    [
        enShopItemType.enShopItemType_Tank, enShopItemType.enShopItemType_Skin,
        enShopItemType.enShopItemType_Shell, enShopItemType.enShopItemType_Equip, null,
    ];

    public UIProperty? mUIProperty;
    public UITabList? mTabList;
    public ZqGridScript? mGrid;

    /// <summary>In place of diamonds for money.</summary>
    public WaysToMore? mDiamondWays;
    public SceneObject? mTopupObj;

    private IReadOnlyList<ShopItemInfo> mShopItemInfoList = [];
    private bool _isNewTab;

    [NotAValue]
    public enShopTab mShopTab { get; private set; }

    public void Open(enShopTab shopTab)
    {
        mTabList.IfExists()?.SetTabList(Titles);
        mTabList.IfExists()?.onTabDelegate = HandleTabEvent;
        mDiamondWays.IfExists()?.SetDisplay(Currencies.Diamonds);
        ChangeShopByshopTab(shopTab);
    }

    public void ChangeShopByshopTab(enShopTab shopTab)
    {
        mTabList.IfExists()?.SetDisplay((int)shopTab, null);
        HandleTabEvent((int)shopTab);
    }

    /// <summary>Shows what is known of the tab, and asks for it.</summary>
    public void SetDisplay()
    {
        mUIProperty.IfExists()?.SetDisplay();
        Own.Shop?.SendShopItemQuery(mShopTab);
        ShowGoods();
    }

    public void OnMoreDiamonds() => ChangeShopByshopTab(enShopTab.enShopTab_Topup);

    public void OnCloseClick() => UITankShopSgl.PopHidden();

    protected override void Created()
    {
        mGrid.IfExists()?.onSetCell += HandleSetCell;
        this.Listen(GlobalEventDef.EVENT_GLOBAL_CMD_BUY_SHOPITEM_FINISH, (_, _) => SetDisplay());
        this.Listen(GlobalEventDef.EVENT_GLOBAL_CMD_QUERY_ASSETS, (_, _) => SetDisplay());
        this.Listen(GlobalEventDef.EVENT_SHOP_QUERY_REFRESH, (_, _) => ShowGoods());
    }

    private void HandleTabEvent(int index)
    {
        mShopTab = (enShopTab)index;
        _isNewTab = true;
        SetDisplay();
    }

    private void ShowGoods()
    {
        var kind = Kinds.ElementAtOrDefault((int)mShopTab);
        mGrid.IfExists()?.Object.Active = kind is not null;
        mTopupObj.IfExists()?.Active = kind is null;
        mShopItemInfoList = kind is { } goods ? Own.Shop?.GetGoods(goods) ?? [] : [];
        mGrid.IfExists()?.SetCount(mShopItemInfoList.Count, bResetMode: false);
        if (_isNewTab)
        {
            mGrid.IfExists()?.ResetInitPos();
        }

        _isNewTab = false;
    }

    private void HandleSetCell(ZqBaseCellScript cell) =>
        (cell as UITankShopTankItemScript)?.SetDisPlay(mShopItemInfoList[cell.Index]);
}

[Screen("TankShop", enFuncName.enFuncName_TankShop, hidesBottom: true)]
public sealed class UITankShopSgl : ScreenSgl<UITankShopSgl, UITankShopScript>
{
    public void Open(enShopTab shopTab) => ShowOnTop()?.Open(shopTab);
}
