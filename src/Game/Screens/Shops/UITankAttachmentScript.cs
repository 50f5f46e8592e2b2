using Pimm.Core.Events;
using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Shops;

/// <summary>What one hero can wear or fire, in a strip: who comes to rest in the middle is looked at.</summary>
public sealed class UITankAttachmentScript : Component
{
    private static readonly int[] Titles = [207, 208];

    public UITabList? mTabList;
    public ScrollView? mStrip;

    /// <summary>In the strip.</summary>
    public SceneObject? mGrid;
    public SceneObject? mCenter;
    public Template? mTankAttachmentItemPerfab;

    /// <summary>One for each thing.</summary>
    public Sprite[] mAttachmentPoints = [];

    private readonly List<UITankAttachmentItem> mAttachmentObjList = [];
    private enShopTab mEnType = enShopTab.enShopTab_Skin;
    private int mCurTankID;
    private int _looked;

    /// <summary>Told what the player looks at.</summary>
    [NotAValue]
    public Action<ShopItemInfo>? mOnCenter { get; set; }

    private enShopItemType Kind => mEnType == enShopTab.enShopTab_Shell ? enShopItemType.enShopItemType_Shell : enShopItemType.enShopItemType_Skin;

    /// <param name="shopTab">Without one, the tab stays.</param>
    /// <param name="look">What to look at first; by default what the hero wears, or what the player has looked at before.</param>
    public void SetDisplay(int iTankID, enShopTab shopTab = enShopTab.enShopTab_NULL, int look = 0)
    {
        var tab = shopTab == enShopTab.enShopTab_NULL ? mEnType : shopTab;
        if (look > 0 || mCurTankID != iTankID || mEnType != tab)
        {
            _looked = look;
        }

        (mEnType, mCurTankID) = (tab, iTankID);
        mTabList.IfExists()?.SetTabList(Titles);
        mTabList.IfExists()?.onTabDelegate = place => SetDisplay(mCurTankID, enShopTab.enShopTab_Skin + place);
        mTabList.IfExists()?.SetDisplay(tab - enShopTab.enShopTab_Skin, null);
        Fill(Offers());
        var worn = Worn();
        var shown = mAttachmentObjList.FindAll(cell => cell.Object.Active);
        if ((shown.Find(cell => cell.mShopItemInfo?.mID == (_looked > 0 ? _looked : worn)) ?? shown.FirstOrDefault()) is { } current)
        {
            HandleCenterOnCallBack(current);
            if (Object.IsShown)
            {
                Run(CenterLooked());
            }
        }
    }

    protected override void Created()
    {
        mStrip.IfExists()?.Centered.Add(item => HandleCenterOnCallBack(item.Get<UITankAttachmentItem>()));
        this.Listen(GlobalEventDef.EVENT_GLOBAL_CMD_SELECT_TANK, (_, _) => Refresh());
        this.Listen(GlobalEventDef.EVENT_SHOP_QUERY_REFRESH, (_, _) => Refresh());
    }

    /// <summary>What has changed below another screen shows when the strip comes back.</summary>
    protected override void SwitchedOn() => Refresh();

    private void Refresh()
    {
        if (mCurTankID > 0 && Object.IsShown)
        {
            SetDisplay(mCurTankID);
        }
    }

    /// <summary>All that there is for the hero. What the shop doesn't sell has no row and no price.</summary>
    private List<ShopItemInfo> Offers()
    {
        var tanks = TankFactory.GetInstance();
        var things = Kind == enShopItemType.enShopItemType_Skin
            ? tanks.GetTankSkinListByTankID(mCurTankID).Select(skin => (skin.mID, skin.mNameLocID, skin.mUIArtName))
            : tanks.GetTankShellListByTankID(mCurTankID).Select(shell => (shell.mID, shell.mNameLocID, shell.mUIArtName));
        var goods = Own.Shop?.GetGoods(Kind) ?? [];
        return
        [
            .. things.Select(thing => goods.FirstOrDefault(good => good.mID == thing.mID) ?? new()
            {
                mID = thing.mID, mEnShopType = Kind, mName = LocManager.GetInstance().GetText(thing.mNameLocID) ?? "", mTextureIcon = thing.mUIArtName,
            }),
        ];
    }

    private void Fill(List<ShopItemInfo> offers)
    {
        while (mAttachmentObjList.Count < offers.Count && mGrid.Exists() && mTankAttachmentItemPerfab?.Create(mGrid)?.Get<UITankAttachmentItem>() is { } cell)
        {
            mAttachmentObjList.Add(cell);
        }

        foreach (var (place, cell) in mAttachmentObjList.Index())
        {
            cell.Object.Active = place < offers.Count;
            if (place < offers.Count)
            {
                cell.SetDisplay(offers[place], mCenter, HandleItemClick);
            }
        }

        foreach (var (place, point) in mAttachmentPoints.Index())
        {
            point.Object.Active = place < offers.Count;
        }
    }

    /// <summary>What the hero wears now. Who was never dressed wears what it came in.</summary>
    private int Worn()
    {
        var hero = Own.Heroes?.GetOwnedHeroes().Find(hero => hero.mTankID == mCurTankID);
        return (Kind == enShopItemType.enShopItemType_Skin ? hero?.iCurSkin : hero?.iCurShell) ?? 0;
    }

    /// <summary>New cells find their places at the end of a frame, and a new window only after its first one.</summary>
    private IEnumerator<Wait> CenterLooked()
    {
        yield return Wait.Frame;
        yield return Wait.Frame;
        if (mAttachmentObjList.Find(cell => cell.Object.Active && cell.mShopItemInfo?.mID == _looked) is { } cell)
        {
            mStrip.IfExists()?.CenterOn(cell.Object);
        }
    }

    private void HandleItemClick(UITankAttachmentItem cell)
    {
        mStrip.IfExists()?.CenterOn(cell.Object);
        HandleCenterOnCallBack(cell);
    }

    private void HandleCenterOnCallBack(UITankAttachmentItem? centered)
    {
        if (centered?.mShopItemInfo is not { } thing)
        {
            return;
        }

        _looked = thing.mID;
        foreach (var (place, cell) in mAttachmentObjList.Index())
        {
            cell.SetCentered(cell == centered);
            mAttachmentPoints.ElementAtOrDefault(place)?.Image = cell == centered ? "diban_sc3" : "diban_sc4";
        }

        mOnCenter?.Invoke(thing);
    }
}
