using System.Globalization;
using Pimm.Core;
using Pimm.Core.Events;
using Pimm.Core.Net;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Player;

public sealed partial class PlayerSystem
{
    // What the game says itself.
    private const int LikesYou = 808, FollowsYou = 809, NewTeamTier = 810, NewTier = 811;
    private const int HasJoined = 1598, HasLeft = 1600, HasNewRank = 1601, HasRank = 872, GuideOfClan = 876, ClanNews = 878;

    private const int BoxIsFull = 94814;

    /// <summary>Whoever has written to more players loses sight of the one who has been silent longest.</summary>
    private const int MostTalks = 100;

    private readonly KeptTalks _keptTalks = new(OwnAccount);

    private readonly UnansweredLines _unanswered = new(OwnAccount);

    /// <summary>Whether there is something new in the team's chat.</summary>
    public bool bChatRed { get; set; }

    public bool bSystemRed { get; set; }

    public List<ChatItemData> mFightChatItemData { get; } = [];

    /// <summary>Conversations, by the other player. Those of earlier days are among them.</summary>
    public Dictionary<string, FriendChatData> mFightFriendItemDic => field ??= _keptTalks.Read();

    /// <summary>What somebody has written last, or that he follows the player, until the hall has told him.</summary>
    public ChatItemData? mUntoldLine { get; set; }

    /// <summary>Somebody has written what the player hasn't seen yet.</summary>
    public bool HasUnreadLines => mFightFriendItemDic.Values.Any(conversation => !conversation.bIsRead);

    /// <summary>Somebody has written, or there is somebody new in the lists of other players.</summary>
    public bool HasSocialNews => HasUnreadLines || mRedTips.IsAny;

    public List<ChatItemData> mSystemItemData { get; } = [];

    public List<ChatItemData> mRoomChatItemData { get; } = [];

    private static string OwnAccount => Preferences.GetString(LocalConstKey.UserUUID);

    private static DateTime Now => Clock.WallTime.ToLocalTime();

    /// <summary>The newest line of the team that the player has seen.</summary>
    private static string LastView => OwnAccount + LocalConstKey.LastViewChatTime;

    public override bool Create(Entity master, object? createCtx)
    {
        this.Listen(GlobalEventDef.EVENT_LANGUAGE_CONFIG_CHANGE, (_, _) =>
            mFightChatItemData.Concat(mSystemItemData).ToList().ForEach(static line => line.Translate?.Invoke()));
        _unanswered.SayAgain();
        return base.Create(master, createCtx);
    }

    public override void Release()
    {
        _unanswered.Rest();
        base.Release();
    }

    /// <summary>Says something to the fight team.</summary>
    public void SendChatSendRequest(ChatChannelType channelType, string strSend, string strUserUUID, string strTeamUUID) => Send(new()
    {
        iCmd = GAMECMD.CMD_TEAM_CHAT_SEND,
        csTeamChatSend = new()
        {
            iChatChannel = channelType,
            strChatSend = GameMark.TakeOut(strSend),
            strSendUserUUID = strUserUUID,
            strTeamUUID = strTeamUUID,
        },
    });

    /// <summary>Says something to those in the same room.</summary>
    public void SendRoomChatSendRequest(ChatChannelType channelType, string strSend, string strUserUUID, int iRoomID) => Send(new()
    {
        iCmd = GAMECMD.CMD_ROOM_CHAT_SEND,
        csRoomChatSend = new()
        {
            iChatChannel = channelType,
            strChatSend = GameMark.TakeOut(strSend),
            strSendUserUUID = strUserUUID,
            iRoomID = iRoomID,
        },
    });

    /// <summary>Says something to one player.</summary>
    public void SendChatRequest(string strUUID, string strContent) => _unanswered.Say(strUUID, GameMark.TakeOut(strContent));

    /// <summary>Invites the fight team into the player's room.</summary>
    /// <param name="iLocDesID">The text that names the kind of room.</param>
    public void SendFihgtTeamInviteRequest(ChatChannelType channelType, string strUserUUID, int iLocDesID) => Send(new()
    {
        iCmd = GAMECMD.CMD_TEAM_FIGHTTEAM_INVITE,
        csTeamFightTeamInvite = new() { iChatChannel = channelType, iRoomTypeText = iLocDesID },
    });

    /// <summary>Also during a battle in this program, which would keep the question: a team may let the player in meanwhile.</summary>
    public static void SendTeamChatHistoryRequest() =>
        PBNetworkWrapper.SendData2Server(new() { iCmd = GAMECMD.CMD_TEAM_CHATHISTORY_QUEUE });

    public void ReMoveFriendChatInfo(string strUUID)
    {
        mFightFriendItemDic.Remove(strUUID);
        _keptTalks.Forget(strUUID);
    }

    /// <summary>The conversation with a player, or null.</summary>
    public List<ChatItemData>? GetChatItemDataList(string strUUID) => mFightFriendItemDic.GetValueOrDefault(strUUID)?.chatItemList;

    /// <summary>The player has seen a conversation.</summary>
    public void MarkRead(string strUUID)
    {
        if (mFightFriendItemDic.GetValueOrDefault(strUUID) is { bIsRead: false } conversation)
        {
            conversation.bIsRead = true;
            _keptTalks.Keep(strUUID, conversation);
            Fire(GlobalEventDef.EVENT_UI_CHAT_RED, new EventArgs_ChatRed(bChatRed));
        }
    }

    /// <summary>The player has seen what the team says: only what comes after its newest line is news, at the next login, too.</summary>
    public void MarkTeamChatRead()
    {
        bChatRed = false;
        if (mFightChatItemData is [.., var newest])
        {
            Preferences.Set(LastView, newest.iTime.Ticks.ToString(CultureInfo.InvariantCulture));
        }
    }

    /// <summary>Lines of the clan that came before its list of members have no ranks yet.</summary>
    public void AddRanks()
    {
        foreach (var line in mFightChatItemData.Where(static line => line.memberRight == 0))
        {
            line.memberRight = RankOf(line.isSelf ? Profile.mUUID : line.strUUID);
        }
    }

    /// <summary>Notes what the player has just written to another one.</summary>
    public void AddOwnLine(string strUUID, ChatItemData line)
    {
        var conversation = ConversationWith(strUUID);
        AddLine(conversation.chatItemList, line);
        _keptTalks.Keep(strUUID, conversation);
        FireLine(line, enChatTab.enChatTab_Friend, isNews: false);
    }

    private static void AddLine(List<ChatItemData> lines, ChatItemData line)
    {
        if (lines.Count >= KnownNumbers.ChatLines)
        {
            lines.RemoveAt(0);
        }

        lines.Add(line);
    }

    private static DateTime LocalTime(int seconds) => DateTimeOffset.FromUnixTimeSeconds(seconds).LocalDateTime;

    private static bool IsSystemLine(string text) => text.StartsWith(GameMark.Text, StringComparison.Ordinal);

    private static void FireLine(ChatItemData line, enChatTab channel, bool isNews)
    {
        if (isNews)
        {
            Fire(GlobalEventDef.EVENT_UI_CHAT_RED, new EventArgs_ChatRed(true));
        }

        Fire(GlobalEventDef.EVENT_UI_CHAT_ADD, new EventArgs_ChatAdd(line, channel));
    }

    private FriendChatData ConversationWith(string player)
    {
        if (!mFightFriendItemDic.TryGetValue(player, out var conversation))
        {
            if (mFightFriendItemDic.Count >= MostTalks)
            {
                ReMoveFriendChatInfo(mFightFriendItemDic.MinBy(static talk => talk.Value.chatItemList.LastOrDefault()?.iTime).Key);
            }

            mFightFriendItemDic[player] = conversation = new() { bIsRead = true };
        }

        return conversation;
    }

    /// <param name="time">When it was written, in seconds since 1970; 0 for now.</param>
    private ChatItemData MakeLine(string text, string sender, string name, int portrait, int time = 0)
    {
        var isSelf = sender == Profile.mUUID;
        return new()
        {
            strChatItemContext = text,
            isSelf = isSelf,
            HeadPortrait = portrait,
            strName = name,
            strUUID = isSelf ? "" : sender,
            iTime = time > 0 ? LocalTime(time) : Now,
            memberRight = RankOf(sender),
        };
    }

    private TeamMemberRight RankOf(string player) => Sibling<FightTeamSystem>().mMates.Find(member => member.strUUID == player)?.iMemberRight ?? 0;

    private void OnSystemMessage(CMD_SYSTEMMESSAGE_NOTICE_SC notice)
    {
        var texts = LocManager.GetInstance();
        var line = new ChatItemData { iTime = Now };
        var text = static () => "";
        switch (notice.SystemMessageType)
        {
            case SystemMessageType.en_SystemMessageType_Fans or SystemMessageType.en_SystemMessageType_ThumbUp:
                var isFan = notice.SystemMessageType == SystemMessageType.en_SystemMessageType_Fans;
                text = () => texts.Format(isFan ? FollowsYou : LikesYou, UIRichText.Plain(notice.strUserName));
                line.strUrl = $"player#{notice.strUserUUID}";
                if (isFan)
                {
                    mUntoldLine = line;

                    // The dots of the lists know it, too.
                    Send(new() { iCmd = GAMECMD.CMD_RED_NOTICE });
                }
                else
                {
                    // Neighbours like players, too. What asks for an answer goes first.
                    mUntoldLine ??= line;
                }

                break;

            case SystemMessageType.en_SystemMessageType_Segment
                when SegmentManager.GetInstance().GetSegmentItem(notice.iSysMsgData) is { } tier:
                text = () => texts.Format(NewTier, texts.GetText(tier.mName));
                break;

            case SystemMessageType.en_SystemMessageType_TeamSegment
                when TeamSegmentManager.GetInstance().GetSegmentItem(notice.iSysMsgData) is { } tier:
                text = () => texts.Format(NewTeamTier, $"{texts.GetText(tier.mName)} {texts.GetText(tier.mNameDes)}");
                break;
        }

        AddSystemLine(line, text);
    }

    /// <summary>The hall tells it after the battle, and a touch leads to where there are more.</summary>
    private void OnMinesRunOut(CMD_NOTIFY_BUYBULLET_SC notice)
    {
        const int MinesLeft = 98600;
        mUntoldLine = new() { iTime = Now, strUrl = $"mines#{notice.iTankID}" };
        AddSystemLine(mUntoldLine, () => LocManager.GetInstance().Format(MinesLeft, notice.iCurCount));
    }

    private void AddSystemLine(ChatItemData line, Func<string> text)
    {
        line.Translate = () => line.strChatItemContext = text();
        line.Translate();
        AddLine(mSystemItemData, line);
        bSystemRed = true;
        FireLine(line, enChatTab.enChatTab_System, isNews: true);
    }

    private void OnTeamChat(CMD_TEAM_CHAT_NOTICE_SC notice)
    {
        var line = MakeLine(notice.strChatSend, notice.strSendUserUUID, notice.iSendName, notice.iSendHeadID, notice.iSendTime);
        line.isSysteMessage = IsSystemLine(notice.strChatSend);
        var isTeam = notice.iChatChannel == ChatChannelType.en_ChatChannel_FightTeam;
        if (isTeam)
        {
            AddLine(mFightChatItemData, line);
            bChatRed |= !line.isSelf;
        }

        FireLine(line, (enChatTab)notice.iChatChannel, isTeam && !line.isSelf);
    }

    private void OnRoomChat(CMD_ROOM_CHAT_NOTICE_SC notice)
    {
        var line = MakeLine(notice.strChatSend, notice.strSendUserUUID, notice.iSendName, notice.iSendHeadID);

        // Ranks of the player's team mean nothing to a room.
        line.memberRight = 0;
        if (notice.iChatChannel == ChatChannelType.en_ChatChannel_Room)
        {
            AddLine(mRoomChatItemData, line);
        }

        FireLine(line, (enChatTab)notice.iChatChannel, isNews: false);
    }

    private void OnPrivateChat(CMD_CHAT_SC reply)
    {
        // The chat screen shows the player's own lines by itself, before it is known whether they have arrived.
        if (reply.iResult == 1 || reply.strSendUserUUID == OwnAccount)
        {
            _unanswered.Forget(reply.iNumber);
            if (reply.iResult != 0)
            {
                Feedback.Warn(reply.iErrorcode == CMD_CHAT_SC.enErrorCode.enErrorReason_Full ? BoxIsFull : Feedback.Refused);
                TakeBack(reply.strRecvUUID, reply.strContent);
            }

            return;
        }

        var line = MakeLine(reply.strContent, reply.strSendUserUUID, reply.iSendName, reply.iSendHeadID, reply.iSendTimestamp);
        var conversation = ConversationWith(reply.strSendUserUUID);
        if (reply.iSendTimestamp > 0 && conversation.chatItemList.Exists(known =>
            (known.iTime, known.strUUID, known.strChatItemContext) == (line.iTime, line.strUUID, line.strChatItemContext)))
        {
            // After a broken line the server can't know what has been heard, and says it once more.
            return;
        }

        AddLine(conversation.chatItemList, line);
        conversation.bIsRead = false;
        _keptTalks.Keep(reply.strSendUserUUID, conversation);
        mUntoldLine = line;
        FireLine(line, enChatTab.enChatTab_Friend, isNews: true);
    }

    /// <summary>A line of the player's own that nobody will read doesn't stand in the conversation.</summary>
    private void TakeBack(string player, string text)
    {
        if (mFightFriendItemDic.GetValueOrDefault(player) is { } conversation
            && conversation.chatItemList.FindLastIndex(line => line.isSelf && GameMark.TakeOut(line.strChatItemContext) == text) is >= 0 and var place)
        {
            conversation.chatItemList.RemoveAt(place);
            if (conversation.chatItemList.Count > 0)
            {
                _keptTalks.Keep(player, conversation);
            }
            else
            {
                ReMoveFriendChatInfo(player);
            }
        }
    }

    private void OnTeamNews(CMD_TEAM_MSG_NOTICE_SC notice)
    {
        if (notice is { iType: NoticeTeamMsgType.en_TeamMsgType_ApplyDirector, bDirector: false })
        {
            return;
        }

        var isPerson = notice.iType is NoticeTeamMsgType.en_TeamMsgType_PlayerJoin or NoticeTeamMsgType.en_TeamMsgType_PlayerLeave;
        var line = MakeLine("", notice.strPlayerUUID, notice.strPlayerName, isPerson ? notice.iPlayerHead : Rows.HeadPortraitItem.OfTheGame, notice.iSendTime);
        line.isSysteMessage = line.IsTeamNews = true;
        if (notice.iType == NoticeTeamMsgType.en_TeamMsgType_ApplyDirector)
        {
            (line.isSelf, line.strUUID, line.memberRight) = (false, "", 0);
        }

        line.Translate = () => WriteTeamNews(line, notice);
        line.Translate();

        AddLine(mFightChatItemData, line);
        bChatRed = true;
        FireLine(line, enChatTab.enChatTab_FightTeam, isNews: true);
    }

    private static void WriteTeamNews(ChatItemData line, CMD_TEAM_MSG_NOTICE_SC notice)
    {
        var texts = LocManager.GetInstance();
        line.strChatItemContext = notice.iType switch
        {
            NoticeTeamMsgType.en_TeamMsgType_PlayerJoin => texts.GetText(HasJoined) ?? "",
            NoticeTeamMsgType.en_TeamMsgType_PlayerLeave => texts.GetText(HasLeft) ?? "",
            NoticeTeamMsgType.en_TeamMsgType_RightChange => texts.Format(HasNewRank, FightTeamFactory.GetJobNameByType(notice.iNewRight)),
            NoticeTeamMsgType.en_TeamMsgType_ApplyDirector => texts.Format(HasRank, notice.strPlayerName, texts.GetText(GuideOfClan)),
            _ => "",
        };
        if (notice.iType == NoticeTeamMsgType.en_TeamMsgType_ApplyDirector)
        {
            line.strName = texts.GetText(ClanNews) ?? "";
        }
    }

    private void OnTeamChatHistory(CMD_TEAM_CHATHISTORY_QUEUE_SC reply)
    {
        var own = OwnAccount;
        var news = mFightChatItemData.FindAll(line => line.IsTeamNews);
        mFightChatItemData.Clear();
        mFightChatItemData.AddRange(reply.szChatHistoryList.Select(line => new ChatItemData
        {
            iTime = LocalTime(line.iSendTime),
            strChatItemContext = line.strChatSend,
            isSelf = line.strSendUserUUID == own,
            strUUID = line.strSendUserUUID == own ? "" : line.strSendUserUUID,
            strName = line.iSendName,
            isSysteMessage = IsSystemLine(line.strChatSend),
        }).Concat(news).OrderBy(line => line.iTime).TakeLast(KnownNumbers.ChatLines));

        var lastView = long.TryParse(Preferences.GetString(LastView, "0"), out var ticks) ? ticks : 0;
        bChatRed = mFightChatItemData.Exists(line => !line.isSelf && line.iTime.Ticks > lastView);
        Fire(GlobalEventDef.EVENT_UI_CHAT_RED, new EventArgs_ChatRed(bChatRed));
    }
}
