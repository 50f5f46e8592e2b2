using Pimm.Core;
using Pimm.Core.Events;
using Pimm.Engine.Ui;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Startup;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Shared;

/// <summary>
/// The chat panel that other screens have in their templates: it shows one channel, or the conversation with one player.
/// The lines belong to the <see cref="PlayerSystem"/>.
/// </summary>
public sealed class UIChat : Component
{
    private const int mChatCount = 100;
    private const int SecondsBetweenLines = 1, SecondsBetweenInvitations = 10;

    /// <summary>The text that names the kind of room in an invitation to the team.</summary>
    private const int TeamRoom = 800;

    private const int NobodyIsHere = 95403, RoomIsFull = 95404;

    /// <summary>Also for the next room: the server counts all calls of a player.</summary>
    private static readonly Static<double> _nextInvitation = new(static () => 0);

    /// <summary>The lines and the field for new ones.</summary>
    public SceneObject? mFightTeamChatObj;

    /// <summary>What the game says, the newest first.</summary>
    public SceneObject? mSystemChatObj;
    public ZqGridScript? mSystemGrid;
    public SceneObject? mNoNewsObj;

    public ScrollView? mScrollView;
    public SceneObject? mLineRoot;

    /// <summary>Asks the player to begin, as long as nobody has.</summary>
    public SceneObject? mSilenceObj;

    public InputField? mInput;

    /// <summary>Calls the clan into the player's room.</summary>
    public SceneObject? mInvitationObj;

    /// <summary>Pictures to put into a line.</summary>
    public SceneObject? mExpressionObj;
    public ZqGridScript? mExpressionGrid;

    /// <summary>The tabs of the clan and of what the game says, where the panel has both.</summary>
    public Toggle? mTeamTab;
    public Toggle? mSystemTab;

    /// <summary>There is something new behind the tab that isn't shown.</summary>
    public SceneObject? mChatRedObj;
    public SceneObject? mSystemRedObj;

    /// <summary>Rooms of the team that can be joined. Its cells are <see cref="IShowsTeamRoom"/>.</summary>
    public ZqGridScript? mRoomInviteGrid;

    /// <summary>Takes no room while there are none.</summary>
    public SceneObject? mRoomInviteObj;

    private readonly List<UIChatItem> mChatItems = [];
    private List<Rows.ChatExpressionItem> mChatExpressionList = [];
    private List<ChatItemData> mSystemLines = [];
    private List<TeamRoomList> mFightTeamInviteNoiceList = [];
    private enChatTab mEnChatTab = enChatTab.enChatTab_FightTeam;
    private string mUUID = "";
    private double _nextLine;
    private bool _awaitsMates;
    private bool _hasLines;

    /// <summary>The lines of the channel. They change while it is shown.</summary>
    private List<ChatItemData>? Lines => mEnChatTab switch
    {
        enChatTab.enChatTab_FightTeam => Own.Profile?.mFightChatItemData,
        enChatTab.enChatTab_Room => Own.Profile?.mRoomChatItemData,
        enChatTab.enChatTab_Friend => Own.Profile?.GetChatItemDataList(mUUID),
        _ => null,
    };

    /// <param name="strUUID">The other player, or "" for the channels.</param>
    public void Open(string strUUID)
    {
        mUUID = strUUID;
        if (Own.Profile is not { } players || Own.Info is not { } profile)
        {
            Log.Error("playerSys is null");
            return;
        }

        mChatExpressionList = FightTeamFactory.GetInstance().GetChatExpressionItemList();
        mExpressionGrid.IfExists()?.SetCount(mChatExpressionList.Count, bResetMode: false);
        if (strUUID.Length > 0)
        {
            mEnChatTab = enChatTab.enChatTab_Friend;
        }
        else if (mEnChatTab == enChatTab.enChatTab_FightTeam
            && (string.IsNullOrEmpty(profile.mFightTeamUUID) || (mSystemTab.Exists() && players is { bChatRed: false, bSystemRed: true })))
        {
            mEnChatTab = enChatTab.enChatTab_System;
        }

        mTeamTab.IfExists()?.Object.Active = !string.IsNullOrEmpty(profile.mFightTeamUUID);
        SetDisplay();
        FireRead();
        AskForMates(profile);
        AwaitLine();
    }

    /// <summary>Shows the channel anew.</summary>
    public void SetDisplay()
    {
        if (Own.Profile is not { } players)
        {
            Log.Error("playerSys is null");
            return;
        }

        _hasLines = true;
        var isSystem = mEnChatTab == enChatTab.enChatTab_System;
        mFightTeamChatObj.IfExists()?.Active = !isSystem;
        mSystemChatObj.IfExists()?.Active = isSystem;
        if (isSystem)
        {
            mSystemLines = [.. players.mSystemItemData.AsEnumerable().Reverse()];
            mSystemGrid.IfExists()?.SetCount(mSystemLines.Count, bResetMode: false);
            mNoNewsObj.IfExists()?.Active = mSystemLines.Count == 0;
        }
        else
        {
            mChatItems.ForEach(line => line.Object.Destroy());
            mChatItems.Clear();
            mSilenceObj.IfExists()?.Active = true;
            Lines?.ForEach(AddLine);
            ScrollToBottom();
        }

        mTeamTab.IfExists()?.On = mEnChatTab == enChatTab.enChatTab_FightTeam;
        mSystemTab.IfExists()?.On = isSystem;
        MarkRead(players);
    }

    /// <summary>Chooses a channel from outside.</summary>
    public void SetEnChatType(int enType)
    {
        mEnChatTab = (enChatTab)enType;
        SetDisplay();
    }

    /// <summary>A tab of the template.</summary>
    public void HandleTabEvent(int index)
    {
        if ((enChatTab)index is enChatTab.enChatTab_FightTeam && string.IsNullOrEmpty(Own.Info?.mFightTeamUUID))
        {
            Feedback.Warn(enLanguage.KEY_RANK_NOMYTEAM);
            SetDisplay();
            return;
        }

        SetEnChatType(index);
        AwaitLine();
    }

    public void OnSendChatInfoClick()
    {
        if (!mInput.Exists())
        {
            return;
        }

        AwaitLine();
        if (Clock.RealNow < _nextLine)
        {
            Feedback.Warn(enLanguage.KEY_CHAT_SENDFAST);
            return;
        }

        var text = GameTool.GetInstance().SubInputString(mInput.Value ?? "", mChatCount);
        if (string.IsNullOrWhiteSpace(text))
        {
            Feedback.Warn(enLanguage.KEY_FIGHTTEAM_CHATINPUTNONULL);
            return;
        }

        if (ReservedWordsManager.GetInstance().HasKey(text))
        {
            Feedback.Warn(enLanguage.KEY_FIGHTTEAM_CHATINPUTSENSITIVE);
            return;
        }

        if (Own.Profile is not { } players || Own.Info is not { } profile)
        {
            Log.Error("playerSys is null");
            return;
        }

        _nextLine = Clock.RealNow + SecondsBetweenLines;
        if (mEnChatTab == enChatTab.enChatTab_Friend)
        {
            players.SendChatRequest(mUUID, text);
            AddSelfChat(text);
        }
        else if (mEnChatTab == enChatTab.enChatTab_FightTeam)
        {
            // The line comes back with the team's news.
            players.SendChatSendRequest(ChatChannelType.en_ChatChannel_FightTeam, text, profile.mUUID, profile.mFightTeamUUID ?? "");
        }
        else if (mEnChatTab == enChatTab.enChatTab_Room)
        {
            players.SendRoomChatSendRequest(ChatChannelType.en_ChatChannel_Room, text, profile.mUUID, CurrentGame.Now.mRoomID);
        }

        mInput.Value = "";
    }

    public void OpenChatExpression()
    {
        AwaitLine();
        if (mExpressionObj.Exists())
        {
            mExpressionObj.Active = !mExpressionObj.Active;
        }
    }

    /// <summary>Asks the whole team into the player's room. What has come of it, the server says.</summary>
    public void OnInvitationClick()
    {
        if (Clock.RealNow < _nextInvitation.Value)
        {
            Feedback.Warn(enLanguage.KEY_CHAT_INVITATION);
            return;
        }

        Own.Profile?.SendFihgtTeamInviteRequest(ChatChannelType.en_ChatChannel_FightTeam, Own.Info?.mUUID ?? "", TeamRoom);
    }

    protected override void Created()
    {
        this.Listen(GlobalEventDef.EVENT_UI_CHAT_ADD, (_, args) => HandleChatAddEvent((EventArgs_ChatAdd)args!));
        this.Listen(GlobalEventDef.EVENT_UI_CHAT_RED, (_, _) => ShowRed());
        this.Listen(GlobalEventDef.EVENT_UI_REFRESH_FIGHTTEAM_MEMBERLIST, (_, _) => ShowRanks());
        this.Listen(OnRecvPackage);
        if (mExpressionGrid.IfExists() is { } expressions)
        {
            expressions.onSetCell += cell => (cell as UIChatExpressionItem)?.SetDisPlay(mChatExpressionList[cell.Index]);
            expressions.onCellClick += (row, col, _) => HandleCellClick(mChatExpressionList[expressions.IndexOf(row, col)]);
        }

        if (mSystemGrid.Exists())
        {
            mSystemGrid.onSetCell += cell => (cell as UISystemNoticeItem)?.SetDisPlay(mSystemLines[cell.mRow], cell.mRow);
        }

        if (mRoomInviteGrid.IfExists() is { } rooms)
        {
            rooms.onSetCell += cell => (cell as IShowsTeamRoom)?.SetDisPlay(mFightTeamInviteNoiceList[cell.Index]);
            this.Listen(GlobalEventDef.EVENT_FIGHTTEAM_ROOM_INVITE, (_, _) => ShowRooms(rooms));
            ShowRooms(rooms);
        }
    }

    /// <summary>What has come while something else lay over the conversation is seen now.</summary>
    protected override void SwitchedOn()
    {
        if (_hasLines && Own.Profile is { } players)
        {
            MarkRead(players);
            FireRead();
            AwaitLine();
        }
    }

    /// <summary>After a new login the history has what was said meanwhile. And the answers to a line, to a call, and to whoever follows one.</summary>
    private void OnRecvPackage(SCMessage msg)
    {
        if (msg.iCmd == GAMECMD.CMD_TEAM_CHATHISTORY_QUEUE && mEnChatTab == enChatTab.enChatTab_FightTeam)
        {
            SetDisplay();
        }
        else if (msg.scChat is { iResult: not 0 } refused && mUUID.Length > 0 && refused.strRecvUUID == mUUID)
        {
            GiveBack(refused.strContent);
        }
        else if (msg.scTeamFightTeamInvite is { } call && mInvitationObj.Exists())
        {
            ShowCall(call);
        }
        else if (msg.scJoinRoom is { iResult: not 0 } && mRoomInviteGrid.Exists())
        {
            // A room that can't be joined any more stands in the list no longer.
            Own.Clan?.SendFightTeamRoomListRequest();
        }
    }

    /// <summary>The line is gone from the conversation. The player needn't type it again, unless he is typing something else.</summary>
    private void GiveBack(string text)
    {
        SetDisplay();
        if (mInput.Exists() && string.IsNullOrEmpty(mInput.Value))
        {
            mInput.Value = text;
        }
    }

    /// <summary>Whoever has opened the conversation or pressed a button of it goes on typing.</summary>
    private void AwaitLine()
    {
        if (mInput.IfExists() is { Object.IsShown: true } line)
        {
            line.Focus(goesOn: true);
        }
    }

    private static void ShowCall(CMD_TEAM_FIGHTTEAM_INVITE_SC call)
    {
        if (call.iResult != 0)
        {
            Feedback.Warn(RoomIsFull);
            return;
        }

        _nextInvitation.Value = Clock.RealNow + SecondsBetweenInvitations;
        if (call.iHeard > 0)
        {
            Feedback.GoodNews((int)enLanguage.KEY_FIGHTTEAM_INVATATIONDES);
        }
        else
        {
            Feedback.Warn(NobodyIsHere);
        }
    }

    private static void FireRead() => GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_UI_CHAT_RED, new EventArgs_ChatRed(false));

    /// <summary>What the player sees is news no more. A panel on a hidden page shows nobody anything.</summary>
    private void MarkRead(PlayerSystem players)
    {
        if (Object.IsShown)
        {
            players.bSystemRed &= mEnChatTab != enChatTab.enChatTab_System;
            if (mEnChatTab == enChatTab.enChatTab_FightTeam)
            {
                players.MarkTeamChatRead();
            }
            else if (mEnChatTab == enChatTab.enChatTab_Friend)
            {
                players.MarkRead(mUUID);
            }
        }

        ShowRed();
    }

    private void ShowRed()
    {
        mChatRedObj.IfExists()?.Active = Own.Profile?.bChatRed == true && mEnChatTab != enChatTab.enChatTab_FightTeam;
        mSystemRedObj.IfExists()?.Active = Own.Profile?.bSystemRed == true && mEnChatTab != enChatTab.enChatTab_System;
    }

    /// <summary>The clan's chat names each writer's rank, which the list of members knows.</summary>
    private void AskForMates(PlayInfoData profile)
    {
        if (mEnChatTab != enChatTab.enChatTab_Room && profile.mFightTeamUUID is { Length: > 0 } team
            && mUUID.Length == 0 && Own.Clan is { mMates.Count: 0 } clan)
        {
            _awaitsMates = true;
            clan.SendMemberListRequest(team);
        }
    }

    private void ShowRanks()
    {
        if (_awaitsMates)
        {
            _awaitsMates = false;
            SetDisplay();
        }
    }

    private void ShowRooms(ZqGridScript rooms)
    {
        mFightTeamInviteNoiceList = [.. Own.Profile?.mRoomInviteNoticeList ?? []];
        mRoomInviteObj.IfExists()?.Active = mFightTeamInviteNoiceList.Count > 0;
        rooms.SetCount(mFightTeamInviteNoiceList.Count, bResetMode: false);
    }

    private void HandleCellClick(Rows.ChatExpressionItem expression)
    {
        AwaitLine();
        mInput.IfExists()?.Value += expression.mExpressionID;
        mExpressionObj.IfExists()?.Active = false;
    }

    private void AddSelfChat(string text)
    {
        var line = new ChatItemData
        {
            HeadPortrait = Own.Info?.mPortraitID ?? 0,
            iTime = Clock.WallTime.ToLocalTime(),
            strChatItemContext = text,
            isSelf = true,
        };
        Own.Profile?.AddOwnLine(mUUID, line);
    }

    /// <summary>Each new line comes to every panel, so a panel looks whether it belongs to what it shows.</summary>
    private void HandleChatAddEvent(EventArgs_ChatAdd news)
    {
        if (news.enChatChannelType != mEnChatTab || Own.Profile is not { } players)
        {
            return;
        }

        if (mEnChatTab == enChatTab.enChatTab_System)
        {
            SetDisplay();
        }
        else if (Lines?.Contains(news.data) == true)
        {
            if (mChatItems.Count >= KnownNumbers.ChatLines)
            {
                mChatItems[0].Object.Destroy();
                mChatItems.RemoveAt(0);
            }

            AddLine(news.data);
            ScrollToBottom();
            MarkRead(players);
            if (mEnChatTab == enChatTab.enChatTab_FightTeam)
            {
                FireRead();
            }
        }
    }

    private void AddLine(ChatItemData line)
    {
        var template = mUUID.Length > 0 ? "FriendChatItem" : "ChatItem";
        if (mLineRoot.Exists() && Templates.Create(template, mLineRoot)?.Get<UIChatItem>() is { } item)
        {
            item.SetDisPlay(line);
            mChatItems.Add(item);
            mSilenceObj.IfExists()?.Active = false;
        }
    }

    private void ScrollToBottom()
    {
        if (mScrollView.Exists())
        {
            mScrollView.Offset = mScrollView.Range.To;
        }
    }
}

/// <summary>A cell that shows a room of the fight team.</summary>
public interface IShowsTeamRoom
{
    void SetDisPlay(TeamRoomList room);
}
