using Pimm.Core;
using Pimm.Core.Events;
using Pimm.Engine.Ui;
using Pimm.Game.Audio;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Screens.Creatures;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;
using static Pimm.Game.Config.TankAnimtionType;
using static Pimm.Game.Screens.Heroes.enTypeDraskRoleDetailTap;

namespace Pimm.Game.Screens.Heroes;

/// <summary>
/// One hero, large on its stage, and all that the player can do for it. Each subject has a <see cref="RolePage"/> of its own. The way
/// to the next level is in DraskRoleDetailScript.Upgrade.cs, what the red dots mean in DraskRoleDetailScript.RedDots.cs.
/// </summary>
public sealed partial class DraskRoleDetailScript : Component
{
    private const float SecondsToSlide = 0.5f;

    /// <summary>Skins are improved with an item for each tendency.</summary>
    private const int SkinItem = 2010;

    // Where the light behind the chosen tab lies.
    private const float FirstTab = 108, TabHeight = 72;

    private static readonly Color TitleOfOtherTabs = Color.FromBytes(141, 182, 237);

    /// <summary>Where the hero stands while a page takes the right side.</summary>
    private static readonly Vector3 Aside = new(-247, 0, 0);

    public UISelectGrid? mRoot;
    public Label? mLabelHeroName;

    /// <summary>The light around the hero.</summary>
    public Sprite? mGlow;

    public Label? mLabelHeroTitle;
    public Sprite? mSpriteQuality;
    public Label? mLabelQuality;
    public List<SceneObject> mStarObjs = [];

    public UITabList? mTabList;

    public SceneObject? mTabsObj;

    /// <summary>Lies behind the tab that is chosen.</summary>
    public SceneObject? mTweenTabSelect;

    public Pimm_RoleEquip? mPimm_RoleEquip;
    public RoleSkillScript? mSkill;
    public RolePage? mPimmTalent;
    public Pimm_SkinDetailScript? mSkin;
    public RolePage? mPimm_RoleProperty;

    /// <summary>The creature that the hero carries.</summary>
    public RolePage? mPimmFriendshipItem;

    /// <summary>What moves aside with the hero.</summary>
    public SceneObject? mHeroRendererTexture;

    public PimmCurrencyPropertyScript? mCurrencyProperty;
    public SceneObject? mButtomObj;
    public SceneObject? mTopRightObj;
    public SceneObject? mBottomRightObj;
    public SceneObject? mLeftArrow;
    public SceneObject? mRightArrow;

    public SceneObject? mEquipRedObj;
    public SceneObject? mEquipRedObj2;
    public SceneObject? mTalentRedObj;
    public SceneObject? mSkinRedObj;

    /// <summary>For a hero of the album who isn't there yet: where its pieces come from, and how many there are.</summary>
    public SceneObject? mRecruitObj;
    public Label? mLabelWhere;
    public DraskBuyHeroBtnScript? mUnlock;

    private ChangeSelectCard? mChangeSelectCard;
    private enTypeDraskRoleDetailTap? mTap;
    private TankAnimtionType mLastTankAnimationType = TankBodyAnimtionType_None;
    private bool bIsAtlas;
    private bool isMove;

    [NotAValue]
    public TankItemInfo? mHeroItemInfo { get; private set; }

    private static Rows.TankItem? RowOf(TankItemInfo hero) => TankFactory.GetInstance().GetTankItem(hero.mTankID);

    /// <param name="type">Where the screen begins. Once it is open, it stays on its page.</param>
    public void Open(TankItemInfo heroItemInfo, ChangeSelectCard? changeSelecct, enTypeDraskRoleDetailTap type, bool isAtlas)
    {
        if (heroItemInfo.mIsGet)
        {
            Preferences.Set($"{Preferences.GetString(LocalConstKey.UserUUID)}_isOnceRedTip_{heroItemInfo.mTankUUID}", "true");
            GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_HERO_REDPOINT);
        }

        (bIsAtlas, mChangeSelectCard) = (isAtlas, changeSelecct);
        SetDisplay(heroItemInfo, isRefreshRoleAnimation: true);
        if (mTabList.Exists())
        {
            mTabList.SetTabList(Enumerable.Range(0, mTabList.mListItem.Length));
            mTabList.SetDisplay((int)(mTap ?? type), OnRoleTabStateChange);
        }

        mTabsObj.IfExists()?.Active = !isAtlas;

        mLeftArrow.IfExists()?.Active = changeSelecct is not null;
        mRightArrow.IfExists()?.Active = changeSelecct is not null;
    }

    /// <param name="isRefreshRoleAnimation">The hero has just come; else only something of it has changed.</param>
    public void SetDisplay(TankItemInfo heroItemInfo, bool isRefreshRoleAnimation)
    {
        mLastTankAnimationType = TankBodyAnimtionType_None;
        mHeroItemInfo = heroItemInfo;
        if (RowOf(heroItemInfo) is not { } row)
        {
            return;
        }

        if (bIsAtlas && heroItemInfo.mIsGet)
        {
            // It has just been recruited here.
            bIsAtlas = false;
            mTabsObj.IfExists()?.Active = true;
            ShowPage(mTap ?? enTypeDraskRoleDetailTap_Equip);
        }

        if (isRefreshRoleAnimation)
        {
            // Most heroes speak with their engine. It would start twice.
            if (row.mSfxStart.Length > 0 && TankFactory.GetInstance().GetTankSkinItemByID(heroItemInfo.iCurSkin)?.mHeroSound != row.mSfxStart)
            {
                ZqAudioSgl.GetInstance().PlayUISoundEffect(row.mSfxStart);
            }

            JumpNumManager.GetInstance().EndAll();
            heroItemInfo.CalculateProperties();
            HandleSelectSkinCallBack(heroItemInfo.iCurSkin);
            PlayAnimation(TankBodyAnimtionType_Stand, isRight: true, isLoop: true, isForceVice: true);
        }

        OnRefreshUpLevel();
        foreach (var page in new RolePage?[] { mPimm_RoleEquip, mPimm_RoleProperty, mPimmTalent, mSkin, mPimmFriendshipItem })
        {
            page.IfExists()?.SetDisplay(heroItemInfo, isRefreshRoleAnimation);
        }

        mSkill.IfExists()?.SetDisplay(heroItemInfo, isNewRoleShow: false);
        mRecruitObj.IfExists()?.Active = !heroItemInfo.mIsGet;
        mLabelWhere.IfExists()?.Text = LocManager.GetInstance().GetText(row.mUnLockHeroDes);
        mUnlock.IfExists()?.SetDisplay(heroItemInfo);
        ShowRedDots(heroItemInfo);
        ShowCurrencies();
        ShowQuality(heroItemInfo.iCurQuilty);
    }

    public void OnLeftArrowClick() => Step(isRight: false);

    public void OnRightArrowClick() => Step(isRight: true);

    public void OnBackClick()
    {
        GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_CARD_NEWS_ICON);
        DraskRoleDetailSgl.PopHidden();
    }

    /// <summary>A touch makes the hero attack, the next one shows something else.</summary>
    public void OnAnimationClick()
    {
        if (!isMove && mHeroItemInfo is { } hero)
        {
            mLastTankAnimationType = HeroMoves.Next(hero.mTankID, mLastTankAnimationType);
            PlayAnimation(mLastTankAnimationType, isRight: true, isLoop: false, isForceVice: false);
        }
    }

    protected override void Created()
    {
        mSkin.IfExists()?.mSelectSkin = HandleSelectSkinCallBack;
        this.Listen(GlobalEventDef.EVENT_UI_HERO_PROPERTY_UP, (_, args) => HandlePropLvRefreshEvent((EventArgs_PropLvUpEvent)args!));
        this.Listen(GlobalEventDef.EVENT_GLOBAL_CMD_BUY_SHOPITEM_FINISH, (_, _) => HandleBuyEvent());
        this.Listen(GlobalEventDef.EVENT_MAP_EQUIP_REFRESH, (_, args) => HandleWearEquipEvent((EventArgs_EquipUpdate)args!));
        this.Listen(GlobalEventDef.EVENT_PIMM_PROPERTY_CHG_ANIMATION, (_, args) => HandlePropertyAnimationEvent((EventArgs_PimmProperty_CHG_Animation)args!));
        this.Listen(GlobalEventDef.EVENT_PIMM_TALENT_UPGRADE_REFRESH, (_, _) => RefreshRoleDetail());
        this.Listen(GlobalEventDef.EVENT_PIMM_SKIN_UPGRADE_REFRESH, (_, _) => RefreshRoleDetail());
        this.Listen(GlobalEventDef.EVENT_GLOBAL_CMD_SELECT_TANK, (_, _) => RefreshRoleDetail());
        this.Listen(GlobalEventDef.EVENT_PIMM_HERO_PIMM_FEFRESH, (_, _) => RefreshRoleDetail());
        this.Listen(GlobalEventDef.EVENT_GLOBAL_CMD_QUERY_ASSETS, (_, _) => RefreshRoleDetail());

        // What the player owns can come later than the new level that it has paid for.
        this.Listen(GlobalEventDef.EVENT_HERO_REDPOINT, (_, _) => OnRefreshUpLevel());
    }

    protected override void SwitchedOff() => JumpNumManager.GetInstanceWithoutCreate()?.EndAll();

    private void Step(bool isRight)
    {
        if (mHeroItemInfo is { } hero)
        {
            mChangeSelectCard?.Invoke(isRight, bIsAtlas ? hero.mTankID : hero.mTankUUID);
        }
    }

    private void OnRoleTabStateChange(int iIndex, UITabListItem tabItem, bool bSelected, int iSelectIndex)
    {
        tabItem.mTitle.IfExists()?.Color = bSelected ? Color.White : TitleOfOtherTabs;
        if (!bSelected || (int?)mTap == iIndex)
        {
            return;
        }

        if (mTweenTabSelect.Exists())
        {
            var slide = mTweenTabSelect.Ensure<TweenPosition>();
            (slide.From, slide.To, slide.Duration, slide.Easing) =
                (mTweenTabSelect.LocalPosition, new Vector3(0, FirstTab - iIndex * TabHeight, 0), 0.2f, Easing.Out);
            slide.Restart();
        }

        ShowPage((enTypeDraskRoleDetailTap)iIndex);
    }

    private void ShowPage(enTypeDraskRoleDetailTap page)
    {
        var wasAside = mTap >= enTypeDraskRoleDetailTap_Talent;
        var isAside = page >= enTypeDraskRoleDetailTap_Talent;
        if (mTap == enTypeDraskRoleDetailTap_Skin && mHeroItemInfo is { } hero)
        {
            // The player may have looked at other skins.
            HandleSelectSkinCallBack(hero.iCurSkin);
            mSkin.IfExists()?.SetDisplay(hero, isNew: true);
        }

        mTap = page;
        mPimm_RoleEquip.IfExists()?.Object.Active = page == enTypeDraskRoleDetailTap_Equip;
        mSkill.IfExists()?.Object.Active = page == enTypeDraskRoleDetailTap_Skill;
        mPimmTalent.IfExists()?.Object.Active = page == enTypeDraskRoleDetailTap_Talent;
        mSkin.IfExists()?.Object.Active = page == enTypeDraskRoleDetailTap_Skin;
        foreach (var item in new[] { mButtomObj, mPimmFriendshipItem.IfExists()?.Object })
        {
            item.IfExists()?.Active = !isAside && !bIsAtlas;
        }

        ShowUpgradeBox();
        mTopRightObj.IfExists()?.Active = !isAside;

        ShowCurrencies();
        if (mHeroItemInfo is { } shown)
        {
            ShowRedDots(shown);
        }

        if (isAside != wasAside)
        {
            Slide(isAside);
        }
    }

    /// <summary>There is nothing in it for a hero who has reached the last level.</summary>
    private void ShowUpgradeBox() => mBottomRightObj.IfExists()?.Active =
        mTap < enTypeDraskRoleDetailTap_Talent && !bIsAtlas && !(mHeroItemInfo is { } hero && HeroLevels.IsLast(hero));

    /// <summary>What the page is paid with, from the right.</summary>
    private void ShowCurrencies() => mCurrencyProperty.IfExists()?.SetDisplay(
        Currencies.Diamonds,
        mTap switch
        {
            enTypeDraskRoleDetailTap_Talent => KnownNumbers.TalentSpark,
            enTypeDraskRoleDetailTap_Skin => mHeroItemInfo?.GetPimm_Role_Tendency() switch
            {
                Pimm_Role_Tendency.Pimm_Role_Property_Agile => SkinItem + 1,
                Pimm_Role_Tendency.Pimm_Role_Property_Intelligence => SkinItem + 2,
                _ => SkinItem,
            },
            _ => Currencies.Potions,
        },
        Currencies.Gold);

    /// <summary>The hero drives to its new place.</summary>
    private void Slide(bool isAside)
    {
        if (!mHeroRendererTexture.Exists())
        {
            return;
        }

        isMove = true;
        var slide = mHeroRendererTexture.Ensure<TweenPosition>();
        (slide.From, slide.To, slide.Duration, slide.Easing) =
            (mHeroRendererTexture.LocalPosition, isAside ? Aside : Vector3.Zero, SecondsToSlide, Easing.InOut);
        slide.Finished.Set(_ => RoleTweenFinish());
        slide.Restart();
        PlayAnimation(TankBodyAnimtionType_Move, isRight: !isAside, isLoop: true, isForceVice: false);
    }

    private void RoleTweenFinish()
    {
        isMove = false;
        PlayAnimation(TankBodyAnimtionType_Stand, isRight: true, isLoop: true, isForceVice: false);
    }

    /// <summary>Shows the hero in one of its skins.</summary>
    private void HandleSelectSkinCallBack(int iSkinID)
    {
        if (mHeroItemInfo is { } hero && mRoot.Exists())
        {
            var skins = TankFactory.GetInstance().GetTankSkinListByTankID(hero.mTankID);
            mRoot.SetDisplay(skins, Math.Max(skins.FindIndex(skin => skin.mID == iSkinID), 0));
            mRoot.FadeIn();
        }
    }

    private void PlayAnimation(TankAnimtionType animtionType, bool isRight, bool isLoop, bool isForceVice)
    {
        mRoot.IfExists()?.PlayAnimation(animtionType, isRight, isLoop);
        if (mHeroItemInfo is { } hero)
        {
            HeroMoves.Speak(hero, isForceVice);
        }
    }

    private void ShowQuality(int quality)
    {
        var color = GameTool.GetQualityColor(quality);
        mLabelHeroName.IfExists()?.Color = color;
        mGlow.IfExists()?.Color = color;
        mSpriteQuality.IfExists()?.Image = GameTool.GetQualityGemIcon(quality);
        if (mLabelQuality.Exists())
        {
            (mLabelQuality.Text, mLabelQuality.Color) = (GameTool.GetQualityName(quality), color);
        }

        for (var i = 0; i < mStarObjs.Count; i++)
        {
            mStarObjs[i].Active = i < GameTool.GetHeroStarNum(quality);
        }
    }

    private void HandleBuyEvent()
    {
        if (mHeroItemInfo is { } hero)
        {
            // Heroes of the album aren't the player's: they stay as they are.
            SetDisplay(Own.Heroes?.GetTankItemInfo(hero.mTankUUID) ?? hero, isRefreshRoleAnimation: false);
        }
    }
}
