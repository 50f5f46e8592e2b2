using Pimm.Core;
using Pimm.Core.Events;
using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Screens.Teams;
using Pimm.Game.Startup;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Social;

/// <summary>The page of one player: tiers, clan, motto and achievements. On one's own page, the motto can be changed.</summary>
public sealed class UIPlayerInfo : Component
{
    private const int LongestSignature = 60;
    private const int Info = 0, Achievements = 1;
    private const int UnfollowQuestion = 630, NewSignature = 587;
    private const float SecondsOfRow = 0.2f, BeforeFirst = 0.1f;

    public UIHeadPortrait? mPlayerPortrait;

    /// <summary>Says that the own portrait can be changed.</summary>
    public SceneObject? mChangeHeadObj;
    public Sprite? mSpriteSex;
    public Label? mLabelAge;
    public Label? mLabelName;
    public Label? mLabelDes;
    public Label? mTime;
    public Label? mLabelLevel;
    public Label? mLabelExp;
    public ProgressBar? mSliderExp;

    public Label? mLabelDan;
    public Sprite? mSpriteDan;
    public List<SceneObject> mDanStars = [];
    public List<SceneObject> mDanMaxStars = [];
    public Label? mLabelRank;
    public Sprite? mSpriteRank;
    public Label? mLabelTeamPoints;

    public Label? mLabelFightTeam;
    public Sprite? mSpriteFightTeamBtn;
    public Label? mLabelCapNum;
    public Label? mLabelKD;
    public Label? mLabelFocus;
    public Label? mLabelFan;

    /// <summary>How many liked the player best of those who fought with him, and of those who looked on.</summary>
    public Label? mLabelTeamGood;
    public Label? mLabelGood;

    /// <summary>What can be done with others.</summary>
    public SceneObject? mActionWidget;
    public Sprite? mSpriteFocus;
    public Label? mLabelIsFocus;

    public FriendWays? mWays;

    /// <summary>The motto: a field on one's own page, a text on others'.</summary>
    public InputField? mSignInput;
    public SceneObject? mSignatureObj;
    public Label? mLabelSignature;

    public Toggle? mFirstTab;
    public SceneObject? mRoot;
    public SceneObject? mAchievementObj;
    public SceneObject? mAchievementRedObj;
    public ZqGridScript? mGrid;

    private List<AchievementItem> mAchievementList = [];
    private string mStrUUID = "";
    private bool bIsFightTeam;
    private PlayInfoData? _player;

    /// <summary>The new motto, until the server has answered. The portrait is saved by the same request.</summary>
    private string? _typed;

    /// <summary>The rows of the first list fade in.</summary>
    private bool IsListTween = true;

    private static LocManager Texts => LocManager.GetInstance();

    private bool IsOwn => mStrUUID == Own.Info?.mUUID;

    /// <param name="IsFightTeam">The player comes from the clan or the chat, to which its name leads back.</param>
    public void Open(string strUUID, bool IsFightTeam)
    {
        (mStrUUID, bIsFightTeam, _player) = (strUUID, IsFightTeam, null);
        mFirstTab.IfExists()?.On = true;
        mLabelDes.IfExists()?.Text = Texts.GetText(IsOwn ? enLanguage.KEY_PLAYERINFO_MYDES : enLanguage.KEY_PLAYERINFO_OTHERDES);
        HandleTabEvent(Info);
        mAchievementRedObj.IfExists()?.Active = false;
        if (IsOwn)
        {
            Own.Profile?.SendAchievementRedRequest(enAchievementItemType.enAchievementItemType_Normal);
        }
    }

    public void OnCloseEvent() => UIPlayerInfoSgl.PopHidden();

    /// <summary>Leads to the clan, or whoever has none to those that there are.</summary>
    public void OnFightTeamClick()
    {
        if (_player?.mFightTeamUUID is not { Length: > 0 } clan)
        {
            if (string.IsNullOrEmpty(Own.Info?.mFightTeamUUID))
            {
                UIPlayerInfoSgl.PopHidden();
                UIFightTeamSgl.GetInstance().Open();
            }

            return;
        }

        UIPlayerInfoSgl.PopHidden();
        if (!bIsFightTeam)
        {
            RichLink.Show("clan", clan);
        }
    }

    /// <summary>The player chooses another portrait.</summary>
    public void OnHeadClick()
    {
        if (IsOwn)
        {
            var marked = Preferences.GetInt(LocalConstKey.HeadID, 1);
            UIPlayerInfoHeadPoratoitSgl.GetInstance().Open(portrait =>
            {
                if (portrait != marked)
                {
                    Own.Profile?.SendChangeHeadRequest(portrait);
                }
            });
        }
    }

    public void OnFocusBtnClick()
    {
        if (_player is not { } player)
        {
            return;
        }

        if (player.mIsFocus)
        {
            Question.Ask(Texts.GetText(UnfollowQuestion), () => Own.Profile?.SendFollowRequest(player.mUUID, false));
        }
        else
        {
            Own.Profile?.SendFollowRequest(player.mUUID, true);
        }
    }

    public void OnSaveSign()
    {
        if (!mSignInput.Exists() || Own.Info is not { } own || !IsOwn)
        {
            return;
        }

        var text = GameTool.GetInstance().SubInputString(mSignInput.Value ?? "", LongestSignature);
        mSignInput.Value = text;
        if (ReservedWordsManager.GetInstance().HasKey(text))
        {
            Feedback.Warn(enLanguage.KEY_INPUT_RESERVED_WORLDS);
            return;
        }

        _typed = text;
        mSignInput.Unfocus();
        Own.Profile?.SendChangePlayerInfoRequest(
            own.mPortraitID, own.mName, own.mAge, own.mSex ? enSex.enSex_Male : enSex.enSex_Female, text);
    }

    /// <summary>A tab of the template.</summary>
    public void HandleTabEvent(int index)
    {
        mRoot.IfExists()?.Active = index == Info;
        mAchievementObj.IfExists()?.Active = index == Achievements;
        if (index == Info)
        {
            Own.Profile?.SendQueryPlayerInfoRequest(mStrUUID);
        }
        else
        {
            SendAchievementQuery();
        }
    }

    protected override void Created()
    {
        this.Listen(GlobalEventDef.EVENT_GLOBAL_CMD_PLAYERINFOREFRESH, (_, args) => HandlePlayerInfoRefreshEvent((EventArgs_PlayerInfoRefreshInfo)args!));
        this.Listen(GlobalEventDef.EVENT_GLOBAL_CMD_FOCUSREFRESH, (_, _) => Own.Profile?.SendQueryPlayerInfoRequest(mStrUUID));
        this.Listen(GlobalEventDef.EVENT_UI_FIGHTTEAM_UUID_QUEUE, (_, args) => HandleFightTeamUUIDRefreshEvent(((EventArgs_FightTeamQUEUEUUID)args!).data));
        this.Listen(GlobalEventDef.EVENT_PLAYERINFO_REFRESHACHIEVEMENT, (_, args) =>
            HandlePlayerRefreshAchievementEvent(((EventArgs_PlayerAchievemnetQueue)args!).data));
        this.Listen(GlobalEventDef.EVENT_PLAYERINFO_ACHIEVEMENTRED, (_, args) => HandleAchievementRedEvent(((EventArgs_AchievementeRed)args!).data));
        this.Listen(GlobalEventDef.EVENT_PLAYERINFO_ACHIEVEMENT_RECEIVE, (_, args) =>
            HandleAchievementReceiveEvent(((EventArgs_AchievementeReceive)args!).data));
        this.Listen(msg =>
        {
            if (msg.iCmd == GAMECMD.CMD_CHG_PLAYERINFO && _typed is { } motto)
            {
                _typed = null;
                HandleSignature(motto, msg.scChgPlayerInfo?.iResult);
            }
        });
        this.Listen(GlobalEventDef.EVENT_HEADITEM_SELECT, (_, args) =>
        {
            if (IsOwn)
            {
                ShowHead(((EventArgs_PlayerHeadSelect)args!).iHeadIconID);
            }
        });
        this.Listen(GlobalEventDef.EVENT_GLOBAL_CMD_QUERY_ASSETS, (_, _) =>
        {
            _typed = null;
            AskAgain();
        });
        if (mGrid.IfExists() is { } grid)
        {
            grid.onSetCell += cell =>
            {
                var index = cell.Index;
                (cell as UIAchievementItemScript)?.SetDisPlay(mAchievementList[index], mStrUUID);
                if (IsListTween)
                {
                    cell.FadeIn(index, SecondsOfRow, BeforeFirst);
                }
            };
        }
    }

    private void AskAgain()
    {
        if (mAchievementObj.IfExists()?.Active == true)
        {
            SendAchievementQuery();
        }
        else if (!IsOwn || _player is null)
        {
            // One's own page may hold a motto that isn't finished.
            Own.Profile?.SendQueryPlayerInfoRequest(mStrUUID);
        }
    }

    private void SendAchievementQuery() =>
        Own.Profile?.SendQueryAchievementRequest(mStrUUID, enAchievementItemType.enAchievementItemType_Normal);

    /// <summary>Other screens ask for players, too.</summary>
    private void HandlePlayerInfoRefreshEvent(EventArgs_PlayerInfoRefreshInfo reply)
    {
        if (reply.mPlayerInfo is { } player && player.mUUID == mStrUUID)
        {
            _player = player;
            mWays.IfExists()?.Show(player.mUUID, player.mName, reply.mPlayerInfoRes?.bCanWatch == true);
            SetDisplay(player);
            Own.Clan?.SendTeamQueueUUIDRequest(player.mUUID, enFightTeamOperation.enFightTeamOperation_OpenPlayerInfo);
        }
    }

    private void HandleFightTeamUUIDRefreshEvent(CMD_TEAM_QUEUE_UUID_SC reply)
    {
        if (_player is { } player && reply.strReqUUID == player.mUUID)
        {
            (player.mFightTeamUUID, player.mFightTeam) = reply.iResult == 0 ? (reply.strFightTeamUUID, reply.strFightTeamName) : ("", "");
            ShowClan(player);
        }
    }

    private void SetDisplay(PlayInfoData player)
    {
        mActionWidget.IfExists()?.Active = !IsOwn;
        mTime.IfExists()?.Object.Active = !IsOwn;
        mTime.IfExists()?.Text = player.mLastOnLineDsc > 0
            ? GameManager.GetInstance().GetDscTimeOnLineDes(player.mLastOnLineDsc)
            : Texts.GetText(enLanguage.KEY_FANSSTATE_ONLINE);
        mSpriteFocus.IfExists()?.Image = player.mIsFocus ? "anniu_5" : "anniu_1";
        mLabelIsFocus.IfExists()?.Text = Texts.GetText(player.mIsFocus ? enLanguage.KEY_PLAYERINFO_FOCUSBTNDES : enLanguage.KEY_PLAYERINFO_NEEDFOCUSBTNDES);

        ShowHead(player.mPortraitID);
        mChangeHeadObj.IfExists()?.Active = IsOwn;
        mLabelName.IfExists()?.Text = player.mName;
        mSpriteSex.IfExists()?.Image = player.mSex ? "ico_nan" : "ico_nv";
        mLabelAge.IfExists()?.Object.Active = player.mAge > 0;
        mLabelAge.IfExists()?.Text = $"{player.mAge}";
        ShowSignature(player.mSignature);
        ShowLevel(player);
        ShowTiers(player);
        ShowClan(player);

        mLabelCapNum.IfExists()?.Text = GameTool.Grouped(player.mCapNum);
        mLabelKD.IfExists()?.Text = GameTool.WithPlaces(player.mSurvival);
        mLabelFocus.IfExists()?.Text = GameTool.Grouped(player.mFocusNum);
        mLabelFan.IfExists()?.Text = GameTool.Grouped(player.mFanNum);
        mLabelTeamGood.IfExists()?.Text = GameTool.Grouped(player.mTeamGoodNum);
        mLabelGood.IfExists()?.Text = GameTool.Grouped(player.mGoodNum);
    }

    private void ShowHead(int id) => mPlayerPortrait.IfExists()?.SetDisplay(PlayerFactory.GetInstance().GetHeadPortraitIcon(id));

    private void ShowSignature(string signature)
    {
        mSignInput.IfExists()?.Object.Active = IsOwn;
        mSignatureObj.IfExists()?.Active = !IsOwn;
        mLabelSignature.IfExists()?.Text = signature.Length > 0 ? signature : Texts.GetText(enLanguage.KEY_PLAYERINFO_SIGNATURE);
        if (mSignInput.Exists() && InputField.Focused != mSignInput)
        {
            mSignInput.Value = signature;
        }
    }

    private void ShowLevel(PlayInfoData player)
    {
        var isHighest = player.mPlayerLevel == Cells.Int(GameManager.GetInstance().GetGlobalstrByKey(enGlobal.KEY_PLAYERMAXLEVEL));
        mLabelLevel.IfExists()?.Text = isHighest ? "MAX" : GameTool.ShortLevel(player.mPlayerLevel);
        if (PlayerFactory.GetInstance().GetExpItem(player.mPlayerLevel) is { mPlayerExp: > 0 } row)
        {
            mLabelExp.IfExists()?.Text = $"{GameTool.Grouped(player.mCurPlayerExp)}/{GameTool.Grouped(row.mPlayerExp)}";
            mSliderExp.IfExists()?.Value = (float)player.mCurPlayerExp / row.mPlayerExp;
        }
    }

    private void ShowTiers(PlayInfoData player)
    {
        if (SegmentManager.GetInstance().GetSegmentItem(player.mSegmentID) is { } tier)
        {
            mLabelDan.IfExists()?.Text = Texts.GetText(tier.mName);
            mSpriteDan.IfExists()?.Image = tier.mSegmentIcon;
            Light(mDanStars, player.mSegmentStars);
            Light(mDanMaxStars, tier.mMaxStar);
        }

        if (TeamSegmentManager.GetInstance().GetSegmentItem(player.mTeamSegmentID) is { } team)
        {
            mLabelRank.IfExists()?.Text = $"{Texts.GetText(team.mName)} {Texts.GetText(team.mNameDes)}".Trim();
            mSpriteRank.IfExists()?.Image = team.mSegmentIcon;
            mLabelTeamPoints.IfExists()?.Text = Texts.Format(enLanguage.KEY_PLAYERINFO_TEAMSEGMENT_POINT, GameTool.Grouped(player.mTeamSegmentStars));
        }

        static void Light(List<SceneObject> stars, int count)
        {
            foreach (var (place, star) in stars.Index())
            {
                star.Active = place < count;
            }
        }
    }

    private void ShowClan(PlayInfoData player)
    {
        var hasClan = !string.IsNullOrEmpty(player.mFightTeam);
        mSpriteFightTeamBtn.IfExists()?.Grey = !hasClan && !string.IsNullOrEmpty(Own.Info?.mFightTeamUUID);
        mLabelFightTeam.IfExists()?.Text = hasClan ? player.mFightTeam : Texts.GetText(enLanguage.KEY_PLAYERINFO_NOTEAM);
    }

    /// <summary>Only now is it known whether the new motto stands.</summary>
    /// <param name="result">Null after an error, of which the player has just read.</param>
    private void HandleSignature(string motto, int? result)
    {
        if (Own.Info is not { } own || !IsOwn)
        {
            return;
        }

        if (result == 0)
        {
            Preferences.Set("Signature", motto);
            GameManager.GetInstance().GetActor()!.SetPlayInfoData(own);
            Feedback.GoodNews(NewSignature);
        }
        else
        {
            if (result is not null)
            {
                Feedback.Warn();
            }

            ShowSignature(own.mSignature);
        }
    }

    /// <summary>First what can be claimed, then what is on its way, then what is done.</summary>
    private void HandlePlayerRefreshAchievementEvent(CMD_PLAYERINFO_ACHIEVEMENT_SC reply)
    {
        if (reply.iAchievementItemType == enAchievementItemType.enAchievementItemType_Normal && PlayerSystem.IsOf(reply, mStrUUID))
        {
            mAchievementList =
                [.. reply.szAchievementList.Where(item => PlayerFactory.GetInstance().GetAchievementItem(item.iAchievementID) is not null).OrderBy(GroupOf)];
            mAchievementRedObj.IfExists()?.Active = IsOwn && mAchievementList is [var first, ..] && GroupOf(first) == 0;
            mGrid.IfExists()?.SetCount(mAchievementList.Count, bResetMode: false);
            IsListTween &= mAchievementList.Count == 0;
        }

        static int GroupOf(AchievementItem item)
        {
            var isReached = item.iCurProgress >= PlayerFactory.GetInstance().GetAchievementItem(item.iAchievementID)!.mMaxProgress;
            return !isReached ? 1 : item.bGetReward ? 2 : 0;
        }
    }

    private void HandleAchievementRedEvent(CMD_PLAYERINFO_ACHIEVEMENT_RED_SC reply)
    {
        if (reply.iAchievementItemType == enAchievementItemType.enAchievementItemType_Normal)
        {
            mAchievementRedObj.IfExists()?.Active = IsOwn && reply.bIsRed;
        }
    }

    private void HandleAchievementReceiveEvent(CMD_PLAYERINFO_ACHIEVEMENT_RECEIVE_SC reply)
    {
        if (reply.iResult == 0 && PlayerFactory.GetInstance().GetAchievementItem(reply.iAchievementID) is { } row)
        {
            UIRewardsShowSgl.GetInstance().Open(ItemFactory.GetInstance().CSVStringToAwardUnitList(row.mReward));
        }

        SendAchievementQuery();
    }
}

[Screen("PlayerInfo", enFuncName.enFuncName_PlayerInfo, hidesBottom: true)]
public sealed class UIPlayerInfoSgl : ScreenSgl<UIPlayerInfoSgl, UIPlayerInfo>
{
    /// <param name="IsFightTeam">The player comes from the clan or the chat.</param>
    public void Open(string uuid, bool IsFightTeam) => ShowOnTop()?.Open(uuid, IsFightTeam);

    [Link("player")]
    private static void Follow(string uuid, SceneObject? anchor) => GetInstance().Open(uuid, true);
}
