using Pimm.Core;
using Pimm.Core.Events;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Screens.Advance;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Hall;

/// <content>What the hall hears of the rest of the game, and the red dots that it shows for it.</content>
public sealed partial class MainTapScript
{
    private const int Crowded = 2314, AllRight = 724;
    private const int NoRoomForHero = 2228, NoRoomForPimm = 2229;

    /// <summary>The achievements that belong to the token chest.</summary>
    private const int TokenAchievements = 3;

    private const float SecondsBetweenLooks = 5;

    /// <summary>How many heroes are looked at for something to improve.</summary>
    private const int HeroesToCheck = 5;

    public SceneObject? mHeroRedObj;
    public SceneObject? mHeadRedObj;

    /// <summary>Somebody of the clan waits in a room for others.</summary>
    public SceneObject? mCallRedObj;

    /// <summary>The daily gift of the season token waits: where diamonds are, and on the way through the shop.</summary>
    public SceneObject? mTokenRedObj;
    public SceneObject? mShopRedObj;

    /// <summary>Somebody could come into a free place of the tower.</summary>
    public SceneObject? mHarmonyRedObj;
    public SceneObject? mAdvanceRedObj;
    public SceneObject? mAdvanceBookRedObj;

    /// <summary>All heroes of a level of the island are there.</summary>
    public SceneObject? mCardsRedObj;
    public SceneObject? mFirstRedObj;
    public SceneObject? mRuneRedObj;
    public SceneObject? mBtnFirstObj;
    public UIFunctionListScript? mBtnFirstRoot;
    public SceneObject? mElementBtnObj;

    /// <summary>Who has the season token gets a gift each day.</summary>
    public void TokenState()
    {
        var isWaiting = Own.Info is { mTokenChestEnable: true } profile && !profile.HasBought(KnownNumbers.TokenGift);
        mTokenRedObj.IfExists()?.Active = isWaiting;
        mShopRedObj.IfExists()?.Active = isWaiting;
    }

    private static bool CanImproveHero()
    {
        if (Own.Heroes is not { } heroes)
        {
            return false;
        }

        var lineUp = heroes.GetFightArmyInfoList(enSaveCommanderType.enSaveCommanderType_Normal);
        return heroes.GetOwnedHeroes()
            .OrderByDescending(hero => lineUp.Exists(member => member.mTankUUID == hero.mTankUUID))
            .Take(HeroesToCheck)
            .Any(hero => HeroNeeds.CanImprove(hero.mTankUUID));
    }

    private void ShowHeroNews() => mHeroRedObj.IfExists()?.Active = CanImproveHero();

    /// <summary>
    /// Friends, invitations and the rewards for levels are behind the player's panel.
    /// Letters are, too, but have a button and a dot of their own.
    /// </summary>
    private void ShowNews()
    {
        mHeadRedObj.IfExists()?.Active = Own.Profile?.HasSocialNews == true || PlayerNews.Now is { mInvitationRed: true } or { mLevelLineRed: true };
        mHeadRedObj.IfExists()?.Get<HallDot>()?.IsUrgent = Own.Profile?.HasUnreadLines == true;
        mCallRedObj.IfExists()?.Active = Own.Profile is { bChatRed: true, mRoomInviteNoticeList.Count: > 0 };
    }

    private void ListenToNews()
    {
        this.Listen(GlobalEventDef.EVENT_GLOBAL_REFRESH_PROPRERTY, (id, _) => RefreshAssetAndActor(id));
        this.Listen(GlobalEventDef.EVENT_LANGUAGE_CONFIG_CHANGE, (_, _) => RefreshAssetAndActor(0));
        this.Listen(GlobalEventDef.EVENT_HEADITEM_SELECT, HandleActorSelectHeadEvent);
        this.Listen(GlobalEventDef.EVENT_MAINTAP_CHANGE, (_, args) => ChangeTab(args, isShopPageGiven: false));
        this.Listen(GlobalEventDef.EVENT_MAINTAP_SHOPTOBOTTOM, (_, args) => ChangeTab(args, isShopPageGiven: true));
        this.Listen(GlobalEventDef.EVENT_GLOBAL_CMD_QUERY_ASSETS, HandleQueryAssetsEvent);
        this.Listen(GlobalEventDef.EVENT_MAP_FOUND_NEW_BLOCK, HandleNewElementEvent);
        this.Listen(GlobalEventDef.EVENT_MAP_USE_BLOCK_HINT, (_, args) => ShowOverflow(args));
        this.Listen(GlobalEventDef.EVENT_PIMM_ADVANCE_BAG_ENOUGH, HandleAdvanceBagEnoughEvent);
        this.Listen(GlobalEventDef.EVENT_PLAYERINFO_ADVANCE_RED, HandleAdvanceRedEvent);
        this.Listen(GlobalEventDef.EVENT_UI_COMBINE_STATE, (_, args) => mAdvanceBookRedObj.IfExists()?.Active = args is > 0);
        this.Listen(GlobalEventDef.EVENT_HERO_REDPOINT, (_, _) => ShowHeroNews());
        this.Listen(GlobalEventDef.EVENT_UI_CHAT_RED, (_, _) => ShowNews());
        this.Listen(GlobalEventDef.EVENT_GLOBAL_REDNOTICE, (_, _) => ShowNews());
        this.Listen(GlobalEventDef.EVENT_FIGHTTEAM_ROOM_INVITE, (_, _) => ShowNews());
        this.Listen(GlobalEventDef.EVENT_PLAYERINFO_ACHIEVEMENTRED, HandleAchievementRedEvent);
        this.Listen(GlobalEventDef.EVENT_RUNE_REDPOINT, (_, args) => mRuneRedObj.IfExists()?.Active =
            args is EventArgs_RuneRedPoint { data.bRed: true } && CoinInfoPanel.isFuncitonOpen((int)enFunctionOpen.KEY_FUNCTION_RUNE, isTips: false));
        this.Listen(GlobalEventDef.EVENT_BUY_TOKEN_SUCCESS, (_, _) => TokenState());
        this.Listen(GlobalEventDef.EVENT_GLOBAL_CMD_BUY_SHOPITEM_FINISH, (_, _) =>
        {
            TokenState();
            ShowFirstReward();
        });
        this.Listen(GlobalEventDef.EVENT_PIMM_RIRSTREWARD_BTN, (_, _) => ShowFirstReward());

        // The heroes have come before the hall, and creatures come and go without telling.
        Every(1, SecondsBetweenLooks, ShowHeroNews);

        // Places also become free by waiting.
        Every(1, SecondsBetweenLooks, () => mHarmonyRedObj.IfExists()?.Active =
            CoinInfoPanel.isFuncitonOpen((int)enFunctionOpen.KEY_FUNCTION_RESONANCE, isTips: false) && HarmonyTower.HasRoom);
    }

    private void ChangeTab(object? args, bool isShopPageGiven)
    {
        if (args is EventArgs_MainTap_ChangeEnType change)
        {
            HandleMainTapClickEx(change.enType, isShopPageGiven ? change.enShopType : enMessageGetMoreType.enType_Chest);
        }
    }

    private void HandleActorSelectHeadEvent(int iEventID, object? args)
    {
        if (args is EventArgs_PlayerHeadSelect { iHeadIconID: var id } && Own.Info is { } profile)
        {
            profile.mPortraitID = id;
        }
    }

    private void HandleQueryAssetsEvent(int iEventID, object? args)
    {
        mPassTokenScript.IfExists()?.SetDisplay();
        TokenState();
        ShowFirstReward();
    }

    /// <summary>A kind of thing for the base was seen for the first time.</summary>
    private void HandleNewElementEvent(int iEventID, object? args)
    {
        var element = args as int? ?? 0;
        NewElements.Found(element);
        mElementBtnObj.IfExists()?.Active = PlayerNews.Now.mNewBlockList.Count > 0;

        // Some need an explanation, each player once.
        if (ElementFactory.GetInstance().ElementItem(element) is { mNoticeBoxId: > 0 and var notice })
        {
            var key = $"{Own.Info?.mUUID}{LocalConstKey.NoticeBox}{notice}";
            if (Preferences.GetString(key, "false") == "false")
            {
                Preferences.Set(key, "true");
                NoticeBoxSgl.GetInstance().Open(notice);
            }
        }
    }

    /// <summary>Merging makes room for heroes or creatures.</summary>
    private void HandleAdvanceBagEnoughEvent(int iEventID, object? args)
    {
        var texts = LocManager.GetInstance();
        var box = new MessageBoxData
        {
            mMessageBoxType = enMessageBoxType.enType_OK,
            mTitle = texts.GetText(Crowded),
            mContent = texts.GetText(args is true ? NoRoomForHero : NoRoomForPimm),
            mMidBtnDes = texts.GetText(AllRight),
        };
        UIMessageBoxSgl.GetInstance().Open(box, answer =>
        {
            UIMessageBoxSgl.PopHidden();
            if (answer == enClickType.enType_YES)
            {
                Pimm_AdvanceBooklSgl.PopHidden();
                Pimm_RoleAdvanceSgl.GetInstance().Open(
                    args is true ? enTypeRoleAdvanceTap.enTypeDraskRoleDetailTap_Hero : enTypeRoleAdvanceTap.enTypeDraskRoleDetailTap_Spirit);
            }
        });
    }

    private void SetAdvanceRed()
    {
        var news = PlayerNews.Now;
        (news.mRoleHeroRedRead, news.mRolePimmRedRead) = (false, false);
        ShowAdvanceRed(news);
    }

    /// <summary>True says that the player has only looked; else something has changed, which is new to him.</summary>
    private void HandleAdvanceRedEvent(int iEventID, object? args)
    {
        if (args is true)
        {
            ShowAdvanceRed(PlayerNews.Now);
        }
        else
        {
            SetAdvanceRed();
        }
    }

    private void ShowAdvanceRed(PlayerNews news)
    {
        news.mRoleHeroRed = GameTool.GetInstance().IsRoleAdvanceHeroTip();
        news.mRolePimmRed = GameTool.GetInstance().IsRoleAdvancePimmTip();
        mAdvanceRedObj.IfExists()?.Active = (news.mRoleHeroRed && !news.mRoleHeroRedRead) || (news.mRolePimmRed && !news.mRolePimmRedRead);
    }

    private void HandleAchievementRedEvent(int iEventID, object? args)
    {
        switch (args)
        {
            case EventArgs_AchievementeRed { data.iAchievementItemType: (enAchievementItemType)TokenAchievements }:
                TokenState();
                break;
            case EventArgs_AchievementeRed { data: { iAchievementItemType: enAchievementItemType.enAchievementItemType_BuildingRoad } reply }:
                mCardsRedObj.IfExists()?.Active = reply.bIsRed;
                break;
            case EventArgs_AchievementeRed { data: { iAchievementItemType: enAchievementItemType.enAchievementItemType_Invitation } reply }:
                PlayerNews.Now.mInvitationRed = reply.bIsRed;
                ShowNews();
                break;
            case EventArgs_AchievementeRed { data: { iAchievementItemType: enAchievementItemType.enAchievementItemType_LevelLine } reply }:
                PlayerNews.Now.mLevelLineRed = reply.bIsRed;
                ShowNews();
                break;
        }
    }

    /// <summary>The reward for the first purchase leaves the hall once it was taken.</summary>
    private void ShowFirstReward()
    {
        if (Own.Info is not { } profile)
        {
            return;
        }

        var (hasPaid, isTaken) = (profile.mCostMoneyCount > 0, profile.HasBought(KnownNumbers.FirstReward));
        mFirstRedObj.IfExists()?.Active = hasPaid && !isTaken;
        mBtnFirstObj.IfExists()?.Active = !(hasPaid && isTaken);
    }
}
