using Pimm.Core;
using Pimm.Core.Events;
using Pimm.Engine.Input;
using Pimm.Game.Base;
using Pimm.Game.Player;
using Pimm.Game.Screens.Hall;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Island;

/// <summary>
/// What lies over the island while the player is at home: the way to the things that can be built, and what can be done
/// with the block that the player has chosen.
/// </summary>
public sealed partial class DraskEditMapScript : ZqSingleton<DraskEditMapScript>
{
    /// <summary>All of it: not every screen that hides the island covers what lies over it.</summary>
    public SceneObject? mTools;

    /// <summary>Opens the things to build.</summary>
    public SceneObject? mEditBtn;

    /// <summary>Something new can be built.</summary>
    public SceneObject? mEditRedBtn;

    /// <summary>All that is shown while the player builds.</summary>
    public SceneObject? mBuilding;

    /// <summary>The things to build.</summary>
    public DraskEditBuildScript? mBottomObj;

    /// <summary>
    /// For screens that open over the island, and steps of the guide: shows or hides the buttons around it. While the player builds, these
    /// are the tools beside the things to build.
    /// </summary>
    public void HideUIBtns(bool isShow)
    {
        var isBuilding = HomeView.IsBuilding;
        ShowEditTools(isShow && isBuilding);
        ShowEditButton(isShow && !isBuilding);
        MainTapScript.GetInstanceWithoutCreate()?.mBtnFirstRoot.IfExists()?.Object.Active = isShow && !isBuilding;
    }

    public void HideBottomUI()
    {
        if (HomeView.IsBuilding)
        {
            SetBottomUI(false);
        }
    }

    /// <summary>Opens the things to build on their first page.</summary>
    public void OnBuildClick()
    {
        if (!mBottomObj.Exists())
        {
            return;
        }

        mBottomObj.mDefaultIndex = 0;
        if (HomeView.IsBuilding)
        {
            mBottomObj.RefreshDataByType(0, isUpdate: false);
        }
        else
        {
            SetBottomUI(true);
        }
    }

    /// <summary>Opens the things to build, or closes them.</summary>
    public void OnBtnEdit() => SetBottomUI(!HomeView.IsBuilding);

    /// <summary>Where a thing to build stands; zero when there is no such cell.</summary>
    public Vector3 GetItemPos(int index) => mBottomObj.IfExists()?.GetItemPos(index) ?? Vector3.Zero;

    protected override void Created()
    {
        HomeView.BuildPanel = mBuilding;
        Doors.Leaving.Add(() => HideUIBtns(true), this);
        mBottomObj.IfExists()?.mainRed = mEditRedBtn;
        this.Listen(GlobalEventDef.EVENT_MAP_EDIT_SHOW_DELETEBTN, HandleShowDeleteBtn);
        this.Listen(GlobalEventDef.EVENT_LANGUAGE_CONFIG_CHANGE, (_, _) => HandleShowDeleteBtn(0, _chosen));

        // What is being improved can't be sold, only stopped.
        this.Listen(GlobalEventDef.EVENT_MAP_EDIT_BUILDING_LVUP, (id, _) => HandleShowDeleteBtn(id, _chosen));
        this.Listen(GlobalEventDef.EVENT_MAP_EDIT_RESOURCE_COLLECT, HandleResourceCollect);
        this.Listen(GlobalEventDef.EVENT_MAP_EDIT_INIT_ACAILABLE_TILES, static (_, _) =>
            GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_HERO_REDPOINT));
        this.Listen(GlobalEventDef.EVENT_SHOP_QUERY_EVERYDAY_REFRESH, HandleOffers);
        this.Listen(GlobalEventDef.EVENT_BLOCK_BUILD_FINISH, (_, _) => mBottomObj.IfExists()?.Refresh());
        this.Listen(GlobalEventDef.EVENT_GLOBAL_REFRESH_PROPRERTY, (_, _) => mBottomObj.IfExists()?.Refresh());
        this.Listen(GlobalEventDef.EVENT_GLOBAL_CMD_QUERY_ASSETS, (_, _) => ShowNews());
        this.Listen(GlobalEventDef.EVENT_MAP_EDIT_MOVEALL_BTN_STATE, HandleMoveAllState);
        ListenToTools();
        Gestures.TouchUp.Add(ShowChosen);
        UIRootCacheManager.GetInstance().BottomShown.Add(HandleBottomShown, this);
    }

    protected override void Destroyed() => Gestures.TouchUp.Remove(ShowChosen);

    /// <summary>On a visit, for example.</summary>
    protected override void SwitchedOff()
    {
        ShowMoveAll(false);
        EndClearing();
    }

    protected override void FirstFrame() => ShowNews();

    private void ShowNews()
    {
        mBottomObj.IfExists()?.SetMainRed();
        DraskEditBuildScript.QueryOffers();
    }

    private void HandleOffers(int iEventID, object? args)
    {
        if (args is EventArgs_ShopEveryDayRefresh { data: { iShopItemType: enShopItemType.enShopItemType_Element } offers })
        {
            mBottomObj.IfExists()?.SetOffers(offers);
        }
    }

    /// <summary>While something is being built, only the island and the player's money are to be seen beside it.</summary>
    private void SetBottomUI(bool isShow)
    {
        if (!mBuilding.Exists() || !mBottomObj.Exists())
        {
            return;
        }

        if (!isShow && mPlaced.IfExists()?.Object.Active == true)
        {
            OnLetGo();
        }

        mBuilding.Active = isShow;
        if (isShow)
        {
            mBottomObj.SetDisplay();
        }

        HandleShowDeleteBtn(0, _chosen);
        HideUIBtns(true);
        MainTapScript.GetInstanceWithoutCreate()?.SetMainTapRoot(!isShow);
    }

    /// <summary>The hall comes back when a screen closes, but not in front of the things to build.</summary>
    private void HandleBottomShown(bool isShown)
    {
        mTools.IfExists()?.Active = isShown;
        if (isShown && HomeView.IsBuilding)
        {
            MainTapScript.GetInstanceWithoutCreate()?.SetMainTapRoot(false);
        }
    }

    private void ShowEditButton(bool isShow) => mEditBtn.IfExists()?.Active = isShow;
}
