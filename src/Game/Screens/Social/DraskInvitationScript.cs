using Pimm.Core.Events;
using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Startup;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Social;

/// <summary>The player's own code for friends, who has come by it, and what that has earned.</summary>
public sealed class DraskInvitationScript : Component
{
    private const int ItemMaskNum = 2;
    private const int OwnCode = 2199, TooOld = 2200, Invitation = 2203;

    public Label? invitationCode;
    public InputField? mInput;
    public ZqGridScript? mGrid;
    public List<DraskInvitationRewardItemScript> mInvitationRewardItems = [];
    public PimmCurrencyPropertyScript? mCurrencyProperty;

    private readonly List<string> inviteFriend = [];
    private readonly List<PlayInfoData> mInviteFriendList = [];
    private int _answers;

    public void Open()
    {
        if (Own.Info is not { } own)
        {
            Log.Error("playInfoData is null");
            return;
        }

        mCurrencyProperty.IfExists()?.SetDisplay(Currencies.Diamonds, Currencies.Gold);
        invitationCode.IfExists()?.Text = own.mInvitationCode;
        inviteFriend.Clear();
        mInviteFriendList.Clear();
        _answers = 0;
        inviteFriend.AddRange((own.mInvitationList ?? []).Select(friend => friend.strUUID)
            .Where(uuid => uuid.Length > 0).Distinct().Take(KnownNumbers.PaidFriends));
        inviteFriend.ForEach(uuid => Own.Profile?.SendQueryPlayerInfoRequest(uuid));
        ShowFriends();
        SendAchievementQuery();
    }

    /// <summary>Tells by whose code the player came.</summary>
    public void OnInviteFriendClick()
    {
        var code = (mInput.IfExists()?.Value ?? "").Trim().ToUpperInvariant();
        if (code.Length == 0 || Own.Info is not { } own)
        {
            return;
        }

        if (code == own.mInvitationCode)
        {
            Feedback.Warn(OwnCode);
        }
        else if (own.mPlayerLevel >= KnownNumbers.LevelOfTheKnown)
        {
            Feedback.Warn(TooOld);
        }
        else
        {
            Own.Profile?.SendSaveInvitation(code);
        }
    }

    public void OnShareInvitationCode() =>
        Sharing.Share(LocManager.GetInstance().Format(Invitation, Own.Info?.mInvitationCode ?? ""), LoginManager.GetInstance().GetHomeSiteUrl());

    public void OnPictureBtn() => Sharing.SharePicture();

    public void OnCloseClick()
    {
        Own.Profile?.SendAchievementRedRequest(enAchievementItemType.enAchievementItemType_Invitation);
        DraskInvitationSgl.PopHidden();
    }

    protected override void Created()
    {
        this.Listen(GlobalEventDef.EVENT_GLOBAL_CMD_PLAYERINFOREFRESH, (_, args) =>
            HandlePlayerInfoRefresh(((EventArgs_PlayerInfoRefreshInfo)args!).mPlayerInfo));
        this.Listen(GlobalEventDef.EVENT_PLAYERINFO_REFRESHACHIEVEMENT, (_, args) =>
            HandlePlayerRefreshAchievementEvent(((EventArgs_PlayerAchievemnetQueue)args!).data));
        this.Listen(GlobalEventDef.EVENT_PLAYERINFO_ACHIEVEMENT_RECEIVE, (_, args) =>
            HandleAchievementReceiveEvent(((EventArgs_AchievementeReceive)args!).data));
        this.Listen(GlobalEventDef.EVENT_PLAYERINFO_ACHIEVEMENTRED, (_, args) =>
        {
            if (args is EventArgs_AchievementeRed { data.iAchievementItemType: enAchievementItemType.enAchievementItemType_Invitation })
            {
                SendAchievementQuery();
            }
        });
        this.Listen(GlobalEventDef.EVENT_INPUT_INVITATIONCODE_REWAED, (_, args) =>
        {
            // The server says itself why it refuses a code.
            if (args is EventArgs_Input_InvitationCode_Rewaed { data: { iResult: 0 } reply })
            {
                mInput.IfExists()?.Value = "";
                UIRewardsShowSgl.GetInstance().Open(reply.szAwardList);
            }
        });
        this.Listen(GlobalEventDef.EVENT_GLOBAL_CMD_QUERY_ASSETS, (_, _) =>
        {
            if (_answers < inviteFriend.Count)
            {
                Open();
            }
            else
            {
                SendAchievementQuery();
            }
        });
        if (mGrid.IfExists() is { } grid)
        {
            grid.onSetCell += cell => (cell as DraskInvitationFriendItemScript)?.SetDisPlay(mInviteFriendList.ElementAtOrDefault(cell.Index));
        }
    }

    private void SendAchievementQuery() =>
        Own.Profile?.SendQueryAchievementRequest(Own.Info?.mUUID ?? "", enAchievementItemType.enAchievementItemType_Invitation);

    /// <summary>Friends, and then places for the next ones.</summary>
    private void ShowFriends() => mGrid.IfExists()?.SetCount(Math.Min(mInviteFriendList.Count + ItemMaskNum, KnownNumbers.PaidFriends), bResetMode: false);

    /// <summary>Drawn once all have been heard of. Whom the server no longer knows counts as an answer, too.</summary>
    private void HandlePlayerInfoRefresh(PlayInfoData? friend)
    {
        if (friend is not null && !inviteFriend.Contains(friend.mUUID))
        {
            return;
        }

        _answers++;
        if (friend is not null && !mInviteFriendList.Exists(known => known.mUUID == friend.mUUID))
        {
            mInviteFriendList.Add(friend);
        }

        if (_answers >= inviteFriend.Count)
        {
            ShowFriends();
        }
    }

    private void HandlePlayerRefreshAchievementEvent(CMD_PLAYERINFO_ACHIEVEMENT_SC reply)
    {
        if (reply.iAchievementItemType == enAchievementItemType.enAchievementItemType_Invitation)
        {
            foreach (var (slot, achievement) in mInvitationRewardItems.Zip(reply.szAchievementList))
            {
                slot.SetDisplay(achievement);
            }
        }
    }

    private void HandleAchievementReceiveEvent(CMD_PLAYERINFO_ACHIEVEMENT_RECEIVE_SC reply)
    {
        if (reply.iResult != 0)
        {
            Feedback.Warn();
        }
        else if (mInvitationRewardItems.Find(slot => slot.GetAchievementItem()?.iAchievementID == reply.iAchievementID) is { } slot)
        {
            slot.OnSetRewardCount(reply.iGetRewardCount);
            slot.PlayAnimation(mCurrencyProperty.IfExists()?.Object);
        }

        SendAchievementQuery();
    }
}

/// <summary>Somebody who has come by the player's code, or a place for the next one.</summary>
public sealed class DraskInvitationFriendItemScript : ZqBaseCellScript
{
    public UITextureInfo? mTextureInfo;
    public Label? mLevel;
    public SceneObject? BG;
    public SceneObject? Mask;

    public void SetDisPlay(PlayInfoData? data)
    {
        BG.IfExists()?.Active = data is not null;
        Mask.IfExists()?.Active = data is null;
        if (data is not null)
        {
            mTextureInfo.IfExists()?.SetDisplay(PlayerFactory.GetInstance().GetHeadPortraitIcon(data.mPortraitID));
            mLevel.IfExists()?.Text = $"{data.mPlayerLevel}";
        }
    }
}

/// <summary>What friends earn the player when they reach a level.</summary>
public sealed class DraskInvitationRewardItemScript : Component
{
    private const int MoreFriends = 2209;
    private const int Coins = 10;

    public Label? DiamondNum;
    public Label? TaskName;
    public Label? TaskProcess;
    public UITextureInfo? mIcon;
    public SceneObject? mGetBtn;

    /// <summary>Shown while there is nothing to claim.</summary>
    public SceneObject? image;

    /// <summary>Where the coins fly from.</summary>
    public SceneObject? mSingleObj;

    private AchievementItem? mData;

    private Rows.AchievementItem? Row => PlayerFactory.GetInstance().GetAchievementItem(mData?.iAchievementID ?? 0);

    private List<AwardUnit> Rewards => ItemFactory.GetInstance().CSVStringToAwardUnitList(Row?.mReward ?? "");

    public void SetDisplay(AchievementItem data)
    {
        mData = data;
        if (Row is not { } row)
        {
            return;
        }

        TaskName.IfExists()?.Text = LocManager.GetInstance().Format(row.mAchievementDesID, row.mMaxProgress);
        OnSetRewardCount(data.iGetRewardCount);
        if (Rewards is [var first, ..])
        {
            DiamondNum.IfExists()?.Text = $"{first.iVal}";
            mIcon.IfExists()?.SetDisplay(ItemFactory.GetInstance().GetItem(first.iId, first.iType, 0)?.mSmallArtID ?? "");
        }

        var isReady = data.iCurProgress >= row.mMaxProgress && !data.bGetReward;
        mGetBtn.IfExists()?.Active = isReady;
        image.IfExists()?.Active = !isReady;
    }

    public void OnSetRewardCount(int num) => TaskProcess.IfExists()?.Text = LocManager.GetInstance().Format(MoreFriends, KnownNumbers.PaidFriends - num);

    public AchievementItem? GetAchievementItem() => mData;

    public void OnGetRewardClick() => Own.Profile?.SendAchievementRewardRequest(mData?.iAchievementID ?? 0, false);

    /// <summary>Gold and diamonds fly to their counter.</summary>
    public void PlayAnimation(SceneObject? counter)
    {
        foreach (var reward in Rewards.Where(reward => reward.iType == enAwardType.enAwardType_Prop))
        {
            enTypeCommonGoldAnimation? kind = (enPropId)reward.iId switch
            {
                enPropId.enPropId_Gold => enTypeCommonGoldAnimation.enTypeCommonGoldAnimation_Gold,
                enPropId.enPropId_Diamond => enTypeCommonGoldAnimation.enTypeCommonGoldAnimation_Diamond,
                _ => null,
            };
            if (kind is { } coins && counter is not null)
            {
                UICommonGoldAnimationSgl.GetInstance().Open(coins, Coins, mSingleObj.IfExists() ?? Object, counter);
            }
        }
    }
}

[Screen("DraskInvitation", enFuncName.enFuncName_DraskInvitation)]
public sealed class DraskInvitationSgl : ScreenSgl<DraskInvitationSgl, DraskInvitationScript>
{
    public void Open() => Show()?.Open();

    [Door(enFunctionOpen.KEY_PLACE_INVITATION)]
    private static void Enter(enFunctionOpen function) => GetInstance().Open();
}
