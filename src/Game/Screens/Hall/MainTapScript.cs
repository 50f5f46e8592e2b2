using Pimm.Core;
using Pimm.Engine.Ui;
using Pimm.Game.Audio;
using Pimm.Game.Base;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Maps;
using Pimm.Game.Player;
using Pimm.Game.Screens.Heroes;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Screens.Shops;
using Pimm.Game.Startup;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Hall;

/// <summary>The frame of the hall: the row of tabs, the player's level, what the player owns, and buttons to everywhere.</summary>
public sealed partial class MainTapScript : ZqSingleton<MainTapScript>
{
    private const int ClosedBelowLevel = 1529, OpensAtLevel = 2335;

    private const float SecondsBeforeGreeting = 0.6f;

    /// <summary>The screen that shows currencies coming in has numbers of its own.</summary>
    private const enFuncName ChestScreen = enFuncName.enFuncName_DraskChest;

    public List<MainTapItemScript> mMainTapItem = [];
    public SceneObject? mMainTapRoot;
    public SceneObject? mMainUIRoot;
    public SceneObject? mMainUITopRight;
    public SceneObject? mBattleObj;
    public SceneObject? mBtnTankObj;
    public SceneObject? mBagObj;
    public Label? mPlayerLabelLevel;
    public Label? mPlayerLevelDesUILabel;
    public ProgressBar? mPlayerLevelUISprite;
    public Label? mLabelGold;
    public Label? mLabelDiamond;
    public Label? mLabelWood;
    public SceneObject? mGoldIconObj;
    public SceneObject? mDiamondIconObj;
    public SceneObject? mWoodIconObj;
    public ProgressBar? mProgressGold;
    public ProgressBar? mProgressWood;

    /// <summary>Say for a moment that there is no room for more.</summary>
    public SceneObject? mGoldFullObj;
    public SceneObject? mWoodFullObj;

    public DraskSeasonLevelScript? mSeasonLevel;
    public PassTokenBtnScript? mPassTokenScript;

    /// <summary>No screen covers the hall, and no step of the guide wants its buttons away.</summary>
    private bool _isSeen = true, _isOffered = true;

    /// <summary>The tab that was opened last.</summary>
    public enType_HomeTap mEnType { get; private set; } = enType_HomeTap.enType_HomeTap_Battle;

    private static PlayerFactory Tables => PlayerFactory.GetInstance();

    public SceneObject? GetGoldObj() => mGoldIconObj;

    public SceneObject? GetDiamondObj() => mDiamondIconObj;

    public SceneObject? GetWoodObj() => mWoodIconObj;

    public SceneObject? GetBagObj() => mBagObj;

    /// <summary>Seconds until there is a chest for nothing again; 0 or less when one waits.</summary>
    public int GetFreeChestLeftTime() => TankSystem.GetFreeChestLeftTime();

    /// <summary>Screens that fill the window hide the hall below them.</summary>
    public void SetMainTapRoot(bool isShow)
    {
        _isSeen = isShow;
        ShowButtons();
        GreetHeroesSoon();
    }

    public void SetMainUITopRight(bool isShow) => mMainUITopRight.IfExists()?.Active = isShow;

    /// <summary>Steps of the guide want nothing else to be touched.</summary>
    public void SetMainUIRoot(bool isShow)
    {
        SetMainUITopRight(isShow);
        mBtnTankObj.IfExists()?.Active = isShow;
        _isOffered = isShow;
        ShowButtons();
    }

    public void RefeshMainMenu(enType_HomeTap enType) => HandleMainTapClickEx(enType, enMessageGetMoreType.enType_Chest);

    protected override void Created()
    {
        ListenToNews();
        UIRootCacheManager.GetInstance().BottomShown.Add(SetMainTapRoot, this);
        mMainTapItem.ForEach(tab => tab.Clicked = RefeshMainMenu);
        TileMapEditorManager.GetInstance().StoreFull.Add(ShowFullStore, this);
    }

    protected override void FirstFrame()
    {
        LoginManager.GetInstance().SetAnnouncement();
        LoginManager.GetInstance().SetLive();
        RefreshAssetAndActor(0);
        mPassTokenScript.IfExists()?.SetDisplay();
        After(1, SetAdvanceRed);
        HintMessage();
        GreetHeroesSoon();
        ShowFirstReward();
        mElementBtnObj.IfExists()?.Active = NewElements.Recall();
    }

    /// <summary>A pile is more than its store takes: the rest comes back, and the player reads why.</summary>
    private void ShowOverflow(object? pile)
    {
        if ((pile as SceneObject).IfExists()?.Get<AddPropertyOnClick>() is { } content)
        {
            ShowFullStore(content.Currency);
        }
    }

    private void ShowFullStore(enPropId currency)
    {
        if (currency == enPropId.enPropId_Gold)
        {
            SetGoldCostTip();
        }
        else
        {
            SetWoodCostTip();
        }
    }

    private void ShowButtons()
    {
        mMainTapRoot.IfExists()?.Active = _isSeen && _isOffered;
        mMainUIRoot.IfExists()?.Active = _isSeen && _isOffered;
    }

    private void GreetHeroesSoon()
    {
        Cancel(GreetHeroes);
        After(SecondsBeforeGreeting, GreetHeroes);
    }

    /// <summary>Heroes that have come on whatever way show themselves once nothing else is open.</summary>
    private void GreetHeroes()
    {
        if (PlayerNews.Now.NewHeroes.Count > 0 && UIRootCacheManager.GetInstance().Peek() is null)
        {
            DraskRoleUnLockSgl.GetInstance().Open(bIsAutoQueue: true, 0);
        }
    }

    /// <summary>Closes whatever is open, and opens the screen of a tab; or says why the player can't go there yet.</summary>
    private void HandleMainTapClickEx(enType_HomeTap enType, enMessageGetMoreType enShopType)
    {
        // Nobody leaves for a closed door what he is doing.
        if (IsOpen(enType))
        {
            GoingAway.Ask(() => ChangeTo(enType, enShopType));
        }
    }

    private void ChangeTo(enType_HomeTap enType, enMessageGetMoreType enShopType)
    {
        UIRootCacheManager.GetInstance().Initlize();
        mEnType = enType;
        switch (enType)
        {
            case enType_HomeTap.enType_HomeTap_Shop:
                DraskShopSgl.GetInstance().Open(enShopType);
                break;

            case enType_HomeTap.enType_HomeTap_Map:
                LoginManager.GetInstance().LoadDiyMapScene(eMapMode.eMM_DiyChampionship);
                break;

            case enType_HomeTap.enType_HomeTap_Role:
                OnRoleListClick();
                break;

            case enType_HomeTap.enType_HomeTap_Social:
                Doors.Ask(enFunctionOpen.KEY_PLACE_SOCIAL);
                break;

            case enType_HomeTap.enType_HomeTap_New:
                Doors.Ask(enFunctionOpen.KEY_PLACE_ACTIVITIES);
                break;
        }
    }

    private static bool IsOpen(enType_HomeTap enType) => enType switch
    {
        enType_HomeTap.enType_HomeTap_Map => HasLevel(enGlobal.KEY_EDIT_UNLOCK_LEVEL),
        enType_HomeTap.enType_HomeTap_Social => CoinInfoPanel.isFuncitonOpen((int)enFunctionOpen.KEY_PLACE_SOCIAL, isTips: true),
        enType_HomeTap.enType_HomeTap_New => CoinInfoPanel.isFuncitonOpen((int)enFunctionOpen.KEY_PLACE_ACTIVITIES, isTips: true),
        _ => true,
    };

    /// <summary>Whether the player's level opens something. If not, says which level does.</summary>
    private static bool HasLevel(enGlobal needed)
    {
        var level = Tables.GetGlobalInt(needed);
        var isOpen = Own.Info?.mPlayerLevel >= level;
        if (!isOpen)
        {
            var texts = LocManager.GetInstance();
            Feedback.Warn(texts.GetText(ClosedBelowLevel) + texts.Format(OpensAtLevel, level));
        }

        return isOpen;
    }

    /// <param name="iEventID">0 shows everything at once, without counting.</param>
    private void RefreshAssetAndActor(int iEventID)
    {
        if (Own.Info is not { } profile)
        {
            return;
        }

        mProgressGold.IfExists()?.Value = profile.mGoldMax > 0 ? (float)profile.mGold / profile.mGoldMax : 0;
        mProgressWood.IfExists()?.Value = profile.mIronMax > 0 ? (float)profile.mIron / profile.mIronMax : 0;
        var isCounted = iEventID != 0 && !UIRootCacheManager.GetInstance().isUIExist(ChestScreen);
        DraskNumAnimationScript.ShowAmount(mLabelGold, profile.mGold, enSound.KEY_COIN, isCounted);
        DraskNumAnimationScript.ShowAmount(mLabelDiamond, profile.mDiamond, enSound.KEY_GEM, isCounted);
        DraskNumAnimationScript.ShowAmount(mLabelWood, profile.mIron, enSound.KEY_WOOD, isCounted);
        ShowLevel(Math.Max(profile.mPlayerLevel, 1), Math.Max(profile.mCurPlayerExp, 0));
        mSeasonLevel.IfExists()?.SetDisplay(profile.mSeasonPoints, false, 1);
    }

    private void ShowLevel(int level, int experience)
    {
        mPlayerLabelLevel.IfExists()?.Text = $"{level}";
        Experience.Show(level, experience, mPlayerLevelDesUILabel, mPlayerLevelUISprite);
    }
}
