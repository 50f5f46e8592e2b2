using Pimm.Core;
using Pimm.Core.Events;
using Pimm.Core.Net;
using Pimm.Engine.Ui;
using Pimm.Game.Base;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Screens.Tasks;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Hall;

/// <summary>What stands in the hall as long as no tab is open: tasks, news, invitations, the holiday.</summary>
public sealed class HomePageScript : ZqSingleton<HomePageScript>
{
    private const int ChestIsFree = 95330, ChestComesLater = 40025;
    private const int LevelOfHoliday = 10;
    private const int SevenDays = 7;

    /// <summary>The player looks around first.</summary>
    private const float SecondsToGift = 2;

    public SceneObject? mAchievementRedObj;
    public SceneObject? mMailRedObj;
    public SceneObject? mSignInRedObj;

    /// <summary>The way to the gifts of the first seven days, until all are taken.</summary>
    public SceneObject? mSevenDaysObj;
    public SceneObject? mSevenDaysRedObj;

    /// <summary>Levels of the season's track that still have a reward.</summary>
    public SceneObject? mTrackRedObj;
    public SceneObject? mChristmasBtnObj;

    /// <summary>The time until the next chest for nothing, and the dot that says that one waits.</summary>
    public Label? mFreeChestTime;
    public SceneObject? mFreeChestRedObj;

    /// <summary>The chests that battles fill with medals.</summary>
    public List<DraskBattleChestItemScript> mDraskBattleChestItems = [];

    private bool mIsAchievemet;
    private RedTipType mRedTipType;
    private RedTipType mRedTipType2;
    private bool bSevenRewardRed;
    private bool _canSignIn;

    /// <summary>Asks the server for what the page shows. May be called again.</summary>
    public void Open()
    {
        this.Listen(GlobalEventDef.EVENT_GLOBAL_CMD_PLAYERINFOREFRESH, (_, _) => RefreshRedDotState());
        this.Listen(GlobalEventDef.EVENT_LANGUAGE_CONFIG_CHANGE, (_, _) => Own.Profile?.SendBattleColumnRequest());
        this.Listen(GlobalEventDef.EVENT_PLAYERINFO_ACHIEVEMENTRED, HandleAchievementRedEvent);
        this.Listen(GlobalEventDef.EVENT_DAYTASK_REDPOINT, HandleDayTaskRedPoint);
        this.Listen(GlobalEventDef.EVENT_SEVENDAY_QUERY_REWARD, HandleSevenDayQueryEvent);
        this.Listen(GlobalEventDef.EVENT_NEWS_RED, HandleNewsRedEvent);
        this.Listen(GlobalEventDef.EVENT_MAIL_REDPOINT, (_, args) => mMailRedObj.IfExists()?.Active = args is EventArgs_Mail_RedNotice { b: true });
        this.Listen(GlobalEventDef.EVENT_SIGNIN_REDPOINT, (_, args) =>
        {
            _canSignIn = args is EventArgs_SignInRedPoint { b: true };
            ShowSignInRed();
        });
        this.Listen(GlobalEventDef.EVENT_GLOBAL_OPEN_WELFARE, (_, _) => ShowSignInRed());
        this.Listen(GlobalEventDef.EVENT_GLOBAL_CMD_QUERY_ASSETS, (_, _) => AskForNews());
        this.Listen(GlobalEventDef.EVENT_GLOBAL_CMD_BUY_SHOPITEM_FINISH, (_, args) =>
            ChestRefresh((args as EventArgs_Buy_ShopItem_Finish?)?.assets?.szChestList));

        GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_GLOBAL_AD_CHANGED, new EventArgs_AdInfo([], 0, 0));
        PBNetworkWrapper.SendData(new() { iCmd = GAMECMD.CMD_QUERY_ROOM, csQueryRoom = new() { iRoomID = CurrentGame.Now.mRoomID } });
        if (Own.Info is null)
        {
            return;
        }

        AskForNews();

        // The shop has another order with a gift for new players, and shouldn't change it below the finger.
        Own.Shop?.SendQueryStoreListRequest();
        if (IsHoliday)
        {
            After(SecondsToGift, Pimm_ChristmasMainSgl.Offer);
        }
    }

    private static bool IsHoliday => Own.Info is { mBlackSmith.iChristmasLeftTime: not 0, mPlayerLevel: >= LevelOfHoliday };

    /// <summary>What waits for the player today. A new login and midnight change it, too.</summary>
    private void AskForNews()
    {
        Own.Profile?.SendTaskRedRequest();
        Own.Profile?.SendQuerySevenDayawardRequest(false);
        Own.Gifts?.LookForGifts();
        mChristmasBtnObj.IfExists()?.Active = IsHoliday;
        ChestRefresh(Own.Info?.mChestList);
        RefreshRedDotState();
    }

    /// <summary>Fills the places for chests; the first one counts up what battles have brought. Those without a chest stay as they are.</summary>
    public void ChestRefresh(List<ChestItem>? chests)
    {
        if (chests is not [_, ..] || mDraskBattleChestItems is [])
        {
            return;
        }

        var won = 0;
        if (Own.Profile is { mCacheWinpointNum: > 0 } news)
        {
            won = news.mCacheWinpointNum;
            (news.mCacheWinpointSource, news.mCacheWinpointNum) = (RoomGameRule.enRoomGameRule_None, 0);
        }

        var medals = Own.Info?.mMedalCount ?? 0;
        for (var place = 0; place < Math.Min(chests.Count, mDraskBattleChestItems.Count); place++)
        {
            mDraskBattleChestItems[place].SetDisplay(chests[place], place, medals, place == 0 ? won : 0);
        }
    }

    /// <summary>The place on the island below the first chest; zero without one.</summary>
    public Vector3 GetBattleChestScreenPos() =>
        mDraskBattleChestItems is [var chest, ..] && chest.Exists()
            && TileMapEditorManager.GetInstanceWithoutCreate()?.GroundAt(Interface.ToScreen(chest.Object.Position)) is { } place
            ? place
            : Vector3.Zero;

    public void RefreshRedDotState()
    {
        if (Own.Profile is { } players)
        {
            foreach (var type in (ReadOnlySpan<int>)[0, 1, 2, 3, 4, 5])
            {
                players.SendAchievementRedRequest((enAchievementItemType)type);
            }
        }
    }

    public void SetDraskTaskRed() => mAchievementRedObj.IfExists()?.Active =
        mIsAchievemet || bSevenRewardRed || mRedTipType > RedTipType.RedTipType_None || mRedTipType2 > RedTipType.RedTipType_None;

    public void OnClickTask() => DraskTaskSgl.OpenFromHall();

    public void OnClickSignIn() => Doors.Ask(enFunctionOpen.KEY_PLACE_SIGN_IN);

    public void OnSevenLoginClick() => SevenRewardSgl.GetInstance().Open();

    public void OnClickChristmas() => Doors.Ask(enFunctionOpen.KEY_PLACE_HOLIDAY);

    public void OnClickLeaderboard() => Doors.Ask(enFunctionOpen.KEY_PLACE_MAIL);

    /// <summary>The chest opens by itself.</summary>
    public void OnClickFreeChest()
    {
        if (MainTapScript.GetInstance().GetFreeChestLeftTime() is > 0 and var left)
        {
            ChestOffer.Open(KnownNumbers.FreeChest, new()
            {
                mContent = LocManager.GetInstance().GetText(ChestComesLater),
                mstrTime = left,
                mTimeToOpen = left,
                mCost = ShopFactory.GetInstance().GetNeedDiamondValue(left),
            });
        }
        else
        {
            Own.Shop?.SendBuyShopItemRequest(KnownNumbers.FreeChest);
        }
    }

    protected override void FirstFrame() => Open();

    protected override void SwitchedOn() => Every(0, 1, ShowFreeChest, realTime: true);

    protected override void SwitchedOff() => Cancel(ShowFreeChest);

    private void ShowFreeChest()
    {
        var left = MainTapScript.GetInstance().GetFreeChestLeftTime();
        mFreeChestRedObj.IfExists()?.Active = left <= 0;
        mFreeChestTime.IfExists()?.Text = left > 0 ? GameTool.GetInstance().GetFreeChestDscTimeBySecond(left) : LocManager.GetInstance().GetText(ChestIsFree);
    }

    /// <summary>The screen for signing in also leads to the other gifts of the day.</summary>
    private void ShowSignInRed() => mSignInRedObj.IfExists()?.Active = _canSignIn || Own.Gifts?.CanGetFree() == true;

    private void HandleAchievementRedEvent(int iEventID, object? args)
    {
        switch ((args as EventArgs_AchievementeRed?)?.data)
        {
            case { iAchievementItemType: enAchievementItemType.enAchievementItemType_Normal } reply:
                mIsAchievemet = reply.bIsRed;
                SetDraskTaskRed();
                break;

            case { iAchievementItemType: enAchievementItemType.enAchievementItemType_TokenChest } reply:
                mTrackRedObj.IfExists()?.Active = reply.bIsRed;
                break;
        }
    }

    private void HandleDayTaskRedPoint(int iEventID, object? args)
    {
        if (args is EventArgs_DayTaskRedPoint change)
        {
            if (change.mTab == enTypeDraskTaskTab.enTypeDraskTaskTab_Activity)
            {
                mRedTipType = change.mType;
            }
            else
            {
                mRedTipType2 = change.mType;
            }

            SetDraskTaskRed();
        }
    }

    /// <summary>New players get a reward on each of seven days, and one may be waiting.</summary>
    private void HandleSevenDayQueryEvent(int iEventID, object? args)
    {
        if (args is not EventArgs_SevenDayQuery { data: { } reply })
        {
            return;
        }

        var news = PlayerNews.Now;
        bSevenRewardRed = false;
        news.mSevenDayHide = reply.szHaveGetAwardList.Count >= SevenDays;
        if (!news.mSevenDayHide)
        {
            bSevenRewardRed = Enumerable.Range(1, SevenDays).Any(day => day <= reply.iHaveLoginDays && !reply.szHaveGetAwardList.Contains(day));
            news.mSevenDayRed = bSevenRewardRed;
        }

        mSevenDaysObj.IfExists()?.Active = !news.mSevenDayHide;
        mSevenDaysRedObj.IfExists()?.Active = bSevenRewardRed;
        SetDraskTaskRed();
    }

    /// <summary>The button for news stands on the player's card.</summary>
    private void HandleNewsRedEvent(int iEventID, object? args) => PlayerNews.Now.mNewsRed = args is EventArgs_Mail_RedNotice { b: true };
}
