using Pimm.Core.Events;
using Pimm.Game.Config;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Shops;

/// <summary>The bag: everything that the player owns and can carry. A touch says what can be done with it.</summary>
public sealed class DraskBagScript : Component
{
    private const float SecondsBetweenCells = 0.05f, SecondsOfCell = 0.2f;

    public ZqGridScript? mGrid;

    /// <summary>Everything, things, equipment, pieces of heroes.</summary>
    public UITabList? mTabList;

    /// <summary>There is nothing of this kind.</summary>
    public SceneObject? mNullItem;

    public PimmCurrencyPropertyScript? mCurrencyProperty;

    private List<ShopItemInfo> mItemInfoTypeList = [];
    private int iType;
    private bool _isNewList;

    public void Open()
    {
        mCurrencyProperty.IfExists()?.SetDisplay(Currencies.Diamonds, Currencies.Gold);
        if (mTabList.Exists())
        {
            mTabList.SetTabList(Enumerable.Range(0, mTabList.mListItem.Length));
            mTabList.SetDisplay(iType, OnTabStateChange);
        }

        SetTabData(isNew: true);
    }

    public void OnCloseClick() => DraskBagSgl.PopHidden();

    protected override void Created()
    {
        if (mGrid.Exists())
        {
            mGrid.onSetCell += HandleSetCell;
        }

        // Whatever the player gets or gives away, the page stays.
        this.Listen(GlobalEventDef.EVENT_GLOBAL_CMD_SELL_BAGITEM_FINISH, (_, _) => SetTabData(isNew: false));
    }

    private void OnTabStateChange(int iIndex, UITabListItem tabItem, bool bSelected, int iSelectIndex)
    {
        tabItem.mSprite.IfExists()?.Image = bSelected ? "tab_on" : "tab";
        if (bSelected && iIndex != iType)
        {
            iType = iIndex;
            SetTabData(isNew: true);
        }
    }

    private void SetTabData(bool isNew)
    {
        var all = Own.Bag?.GetItemInfoList() ?? [];
        mItemInfoTypeList = all.FindAll(item => item.mOwnCount > 0 && (iType == 0 || ItemFactory.GetItemShowType(item) == iType));
        mItemInfoTypeList.Sort(new CompareItemInfo());
        mNullItem.IfExists()?.Active = mItemInfoTypeList.Count == 0;
        _isNewList = isNew;
        mGrid.IfExists()?.SetCount(mItemInfoTypeList.Count, bResetMode: isNew);
        _isNewList = false;
    }

    private void HandleSetCell(ZqBaseCellScript cell)
    {
        var place = cell.Index;
        (cell as DraskBagItemScript)?.SetDisPlay(mItemInfoTypeList[place], isInBag: true);

        // Cells that come into sight by scrolling don't wait for those before them.
        if (_isNewList)
        {
            var rise = cell.Object.Ensure<TweenScale>();
            (rise.From, rise.To, rise.Delay, rise.Duration) = (Vector3.Zero, Vector3.One, place * SecondsBetweenCells, SecondsOfCell);
            rise.Restart();
        }
    }
}

[Screen("DraskBag", enFuncName.enFuncName_DraskBag, hidesBottom: true)]
public sealed class DraskBagSgl : ScreenSgl<DraskBagSgl, DraskBagScript>
{
    public void Open() => Show()?.Open();

    [Door(enFunctionOpen.KEY_FUNCTION_EQUIP)]
    private static void Enter(enFunctionOpen function) => GetInstance().Open();
}
