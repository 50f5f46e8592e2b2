using Pimm.Core.Events;
using Pimm.Core.Net;
using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Screens.Heroes;
using Pimm.Game.Screens.Rankings;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Social;

/// <summary>Whom the player follows, who follows him, and whom he has met in the arena.</summary>
public sealed class DraskSocial2Script : Component
{
    private const int WhoComes = 93760;

    /// <summary>Friends come and go, begin to fight and end it.</summary>
    private const float SecondsBetweenLooks = 10;

    /// <summary>The lists, and the text that says how an empty one is filled.</summary>
    private static readonly (RelationType Type, int Hint)[] Lists =
    [
        (RelationType.en_RelationType_Follow, 93106),
        (RelationType.en_RelationType_Follower, 93107),
        (RelationType.en_RelationType_Rival, 93108),
    ];

    /// <summary>How many there are: followed, followers, rivals.</summary>
    public List<Label> mTitleCnt = [];

    /// <summary>Somebody is new in the list: followers, rivals.</summary>
    public SceneObject? mFollowerRedObj;
    public SceneObject? mRivalRedObj;

    /// <summary>The game or the clan has said something.</summary>
    public SceneObject? mChatRedObj;

    public ZqGridScript? mGrid;
    public Label? mNobody;

    /// <summary>Who says so.</summary>
    public SceneObject? mNobodyObj;

    /// <summary>Says whom this list is for.</summary>
    public Label? mTitle;

    /// <summary>Leads through a list that is too long for one answer.</summary>
    public SceneObject? mPageObj;
    public Label? mPageShow;

    private List<RelationUnit> mRelationUnitList = [];
    private int _page;
    private int _lastPage;
    private int _room;
    private Func<string, bool> _isInRoom = static _ => false;
    private RelationType _shown = RelationType.en_RelationType_Follow;

    /// <param name="room">The room into which the player invites others from here; 0 for none.</param>
    /// <param name="isInRoom">Whether somebody has come already.</param>
    public void SetDisplay(int room, Func<string, bool>? isInRoom = null)
    {
        (_room, _isInRoom) = (room, isInRoom ?? (static _ => false));
        if (room > 0)
        {
            mTitle.IfExists()?.TextId = WhoComes;
        }

        SendReq((int)RelationType.en_RelationType_Follow);
    }

    /// <summary>Somebody has come into the room, or has left it.</summary>
    public void ShowWhoIsThere() => mGrid.IfExists()?.SetCount(mRelationUnitList.Count, bResetMode: false);

    /// <summary>Asks for the list of a tab.</summary>
    public void SendReq(int type)
    {
        (_shown, _page) = ((RelationType)type, type == (int)_shown ? _page : 0);
        Ask();
        Feedback.WaitInHall();
    }

    public void OnPageLeft() => Turn(-1);

    public void OnPageRight() => Turn(1);

    public void HandleCloseEvent() => DraskSocial2Sgl.PopHidden();

    /// <summary>Looks for somebody by the code.</summary>
    public void OnSearchClick() => UIQRCodeBoxScriptSgl.GetInstance().Open();

    /// <summary>Shows what the game and the clan have said.</summary>
    public void OnChatClick() => UIChatSgl.GetInstance().Open();

    /// <summary>Leads to the own clan, or to all others.</summary>
    public void OnClanClick() => CoinInfoPanel.JumpToFunction((int)enFunctionOpen.KEY_FUNCTION_UNION);

    /// <summary>Shows who has the most followers.</summary>
    public void OnRankingClick() => RankingListSgl.GetInstance().Open();

    protected override void Created()
    {
        this.Listen(GlobalEventDef.EVENT_GLOBAL_CMD_FANSREFRESH, (_, args) => HandleFansRefreshEvent(((EventArgs_Social)args!).mQueryFollowRes));
        this.Listen(GlobalEventDef.EVENT_GLOBAL_CMD_FOCUSREFRESH, (_, _) => SendReq((int)_shown));

        Every(SecondsBetweenLooks, SecondsBetweenLooks, Ask, realTime: true);

        this.Listen(GlobalEventDef.EVENT_GLOBAL_REDNOTICE, (_, _) =>
        {
            var knew = mFollowerRedObj.IfExists()?.Active;
            ShowNews();
            if (knew == false && mFollowerRedObj.IfExists()?.Active == true)
            {
                // Somebody has come while the player looks.
                Ask();
            }
        });
        this.Listen(GlobalEventDef.EVENT_UI_CHAT_RED, (_, _) => ShowNews());
        this.Listen(GlobalEventDef.EVENT_GLOBAL_CMD_QUERY_ASSETS, (_, _) => SendReq((int)_shown));
        if (mGrid.IfExists() is { } grid)
        {
            grid.onSetCell += cell =>
                (cell as DraskSocialItemScript)?.SetDisplay(mRelationUnitList[cell.Index], _room, _isInRoom(mRelationUnitList[cell.Index].strUUID));
            grid.onCellClick += (row, col, _) => DraskActorSgl.GetInstance().Open(mRelationUnitList[grid.IndexOf(row, col)].strUUID);
        }
    }

    // The player may have read it meanwhile.
    protected override void SwitchedOn() => ShowNews();

    private void Ask() =>
        PBNetworkWrapper.SendData(new() { iCmd = GAMECMD.CMD_QUERY_FOLLOW, csQueryFollow = new() { iType = _shown, iPage = _page } });

    private void Turn(int pages)
    {
        _page = Math.Clamp(_page + pages, 0, _lastPage);
        mGrid.IfExists()?.ResetInitPos();
        SendReq((int)_shown);
    }

    private void ShowNews()
    {
        var news = Own.Profile?.mRedTips;
        mFollowerRedObj.IfExists()?.Active = news?.bNoticeFollower == true;
        mRivalRedObj.IfExists()?.Active = news?.bNoticeRival == true;
        mChatRedObj.IfExists()?.Active = Own.Profile is { bChatRed: true } or { bSystemRed: true };
    }

    private void HandleFansRefreshEvent(CMD_QUERY_FOLLOW_SC reply)
    {
        foreach (var (label, list) in mTitleCnt.Zip(Lists))
        {
            label.Text = $"{reply.szNavList.Find(count => count.iType == list.Type)?.iNum ?? 0}";
        }

        // A slow answer may be for the tab or the page before. Of a list that has become shorter comes its last page.
        var last = Math.Max(reply.iTotalPage - 1, 0);
        if (reply.iType == _shown && (last == 0 || reply.iCurBeginPage == Math.Min(_page, last)))
        {
            (_page, _lastPage) = (Math.Min(_page, last), last);
            mPageObj.IfExists()?.Active = last > 0;
            mPageShow.IfExists()?.Text = $"{_page + 1}/{last + 1}";
            mRelationUnitList = reply.szList;
            mGrid.IfExists()?.SetCount(mRelationUnitList.Count, bResetMode: false);
            mNobodyObj.IfExists()?.Active = mRelationUnitList.Count == 0;
            mNobody.IfExists()?.Text = LocManager.GetInstance().GetText(Array.Find(Lists, list => list.Type == _shown).Hint);
        }
    }
}

/// <summary>Somebody whom the player knows.</summary>
public sealed class DraskSocialItemScript : ZqBaseCellScript
{
    public UITextureInfo? mUITextureInfo;
    public Label? mName;
    public Label? mLevel;
    public Label? mCubCount;
    public SceneObject? mOnline;

    /// <summary>Makes the chat button beat while there is something unread.</summary>
    public TweenScale? mTalkScale;

    /// <summary>Writes to the player, or invites him.</summary>
    public Sprite? mTalkIcon;

    public FriendWays? mWays;

    private string mUUID = "";
    private bool _isInRoom;
    private int _room;

    /// <param name="room">Into which the button invites; 0 has it write.</param>
    /// <param name="isInRoom">He has come already.</param>
    public void SetDisplay(RelationUnit player, int room, bool isInRoom)
    {
        _isInRoom = isInRoom;
        mWays.IfExists()?.Show(room > 0 ? "" : player.strUUID, player.strName, player.iState == (int)ActorState.enActorState_INGAME);
        (mUUID, _room) = (player.strUUID, room);
        mTalkIcon.IfExists()?.Image = isInRoom ? "check" : room > 0 ? "plus" : "chat";
        mUITextureInfo.IfExists()?.SetDisplay(PlayerFactory.GetInstance().GetHeadPortraitIcon(player.iHeadId));
        mName.IfExists()?.Text = player.strName;
        mLevel.IfExists()?.Text = $"{Math.Max(player.accountSegmentInfo?.iPlayerLevel ?? 1, 1)}";
        mCubCount.IfExists()?.Text = GameTool.Grouped(player.accountSegmentInfo?.iCup ?? 0);
        mOnline.IfExists()?.Active = player.iState is (int)ActorState.enActorState_ONLINE or (int)ActorState.enActorState_INGAME;
        ShowNews();
    }

    public void HandleChatEvent()
    {
        var name = mName.IfExists()?.Text ?? "";
        if (_isInRoom)
        {
            return;
        }

        if (_room > 0)
        {
            FriendWays.Invite(mUUID, name);
        }
        else
        {
            DraskChatSgl.Open(name, mUUID);
        }
    }

    protected override void Created()
    {
        base.Created();
        this.Listen(GlobalEventDef.EVENT_UI_CHAT_ADD, (_, _) => ShowNews());
    }

    // The player may have read it meanwhile.
    protected override void SwitchedOn() => ShowNews();

    private void ShowNews()
    {
        if (mTalkScale.Exists())
        {
            var players = Own.Profile;
            mTalkScale.Enabled = _room == 0 && players?.mFightFriendItemDic.GetValueOrDefault(mUUID) is { bIsRead: false };
            mTalkScale.Object.LocalScale = mTalkScale.Enabled ? mTalkScale.Object.LocalScale : Vector3.One;
        }
    }
}

[Screen("Social2", enFuncName.enFuncName_DraskSocial2, hidesBottom: true)]
public sealed class DraskSocial2Sgl : ScreenSgl<DraskSocial2Sgl, DraskSocial2Script>
{
    public void Open() => Show()?.SetDisplay(room: 0);

    /// <summary>The list as one in which a player is invited with a touch.</summary>
    public void OpenToInvite(int room, Func<string, bool> isInRoom) => ShowOnTop()?.SetDisplay(room, isInRoom);

    /// <summary>Others have come into the room or left it while the list is open.</summary>
    public static void ShowWhoIsThere() => (GetInstanceWithoutCreate()?.mPrefaObj).IfExists()?.Get<DraskSocial2Script>()?.ShowWhoIsThere();
}
