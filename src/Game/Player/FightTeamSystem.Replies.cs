using Pimm.Core.Events;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Player;

public sealed partial class FightTeamSystem
{
    private const int Donated = 1836;
    private const int Applied = 692;
    private const int Welcome = 2436;
    private const int Left = 1494;
    private const int SentAway = 93274;
    private const int Gone = 99300;

    protected override void OnRecvPackage(SCMessage msg)
    {
        if (ResultOf(msg) is not 0 and var reason)
        {
            Feedback.Refuse(reason);
        }

        switch (msg.iCmd)
        {
            case GAMECMD.CMD_CREATE_TEAM when msg.scCreateTeam is { iResult: 0, stTeamInfo: { } team }:
                Join(team.strTeamUUID, team.strTeamName, TeamMemberRight.en_Right_Captain, team);
                break;

            case GAMECMD.CMD_GET_TEAMLIST when msg.scGetTeamList is { } reply:
                Fire(GlobalEventDef.EVENT_UI_REFRESH_FIGHTTEAMLIST, new EventArgs_FightTeamListInfo(reply));
                break;

            case GAMECMD.CMD_TEAM_HONOR_QUEUE when msg.scTeamHonorQueue is { } reply:
                Fire(GlobalEventDef.EVENT_UI_FIGHTTEAM_HONOR_QUEUE, new EventArgs_HonorQueue(reply));
                break;

            case GAMECMD.CMD_TEAM_SEARCH when msg.scTeamsearch is { } reply:
                Fire(GlobalEventDef.EVENT_UI_SEARCH_FIGHTTEAM, new EventArgs_FightTeamSearch(
                    reply.lstTeamInfo.Count == 0 && reply.szTeamInfo is { } only ? [only] : [.. reply.lstTeamInfo]));
                break;

            case GAMECMD.CMD_TEAM_FIGHTTEAM_ROOMLIST when msg.scTeamRoomList is { iResult: 0 } reply:
                Refill(Sibling<PlayerSystem>().mRoomInviteNoticeList, reply.szTeamRoomList);
                Fire(GlobalEventDef.EVENT_FIGHTTEAM_ROOM_INVITE);
                break;

            case GAMECMD.CMD_TEAM_GET_PLAYER_TEAM_INFO when msg.scReqPlayerTeamInfo is { } reply:
                mPlayerTeamInfo = reply;
                Profile.mFightMemberRight = reply.iSelfRight;
                Fire(GlobalEventDef.EVENT_UI_REFRESH_FIGHTTEAM_DETAIL);
                Fire(GlobalEventDef.EVENT_PIMM_FIGHTTEAM_BOSS_REFRESH);
                break;

            case GAMECMD.CMD_QUIT_TEAM when msg.scQuitTeam is { } reply:
                OnLeft(reply);
                break;

            case GAMECMD.CMD_TEAM_GET_TEAMINFO when msg.scGetTeamInfo is { iResult: 0 } reply:
                mOtherTeamInfo = reply;
                Fire(GlobalEventDef.EVENT_UI_REFRESH_FIGHTTEAM_DETAIL);
                break;

            case GAMECMD.CMD_TEAM_GET_TEAMINFO when msg.scGetTeamInfo is not null:
                // The list in which the player has found it is older.
                Feedback.Warn(Gone);
                break;

            case GAMECMD.CMD_CONTRIBUTION_TEAM when msg.scContributionTeam is { } reply && OwnTeam is { Length: > 0 } own:
                SendFightTeamDetailRequest(own);
                SendMemberListRequest(own);
                if (reply.iResult == 0)
                {
                    Feedback.GoodNews(Donated);
                }

                break;

            case GAMECMD.CMD_TEAM_GET_MEMBER_LIST when msg.scGetMemberList is { } reply:
                mMemberTeamUUID = reply.strTeamUUID.Length > 0 ? reply.strTeamUUID : OwnTeam;
                Refill(mTeamMember, InOrder(reply.stTeamMembetList));
                if (mMemberTeamUUID == OwnTeam)
                {
                    Refill(mMates, mTeamMember);
                    Sibling<PlayerSystem>().AddRanks();
                }

                Fire(GlobalEventDef.EVENT_UI_REFRESH_FIGHTTEAM_MEMBERLIST);
                break;

            case GAMECMD.CMD_TEAM_GET_APPLY_LIST when msg.scGetApplyList is { } reply:
                Refill(mTeamApply, reply.stApplyList);
                Fire(GlobalEventDef.EVENT_UI_REFRESH_FIGHTTEAM_APPLYLIST);
                break;

            case GAMECMD.CMD_TEAM_APPLY_PROCESS when msg.scApplyProcess is not null && OwnTeam is { Length: > 0 } own:
                SendApplyListRequest(own);
                SendApplyRedPointListRequest(own);
                AskForOwnTeam();
                break;

            case GAMECMD.CMD_TEAM_MSG_NOTICE when OwnTeam is { Length: > 0 }:
                // Somebody has come, has gone, or has another rank.
                AskForOwnTeam();
                LetPlayerGoOn();
                break;

            case GAMECMD.CMD_REQ_JOIN_TEAM when msg.scReqJoinTeam is { iResult: 0 } reply:
                Feedback.GoodNews(Applied);
                Fire(GlobalEventDef.EVENT_UI_SEND_REFRESH_FIGHTTEAMLIST, reply);
                break;

            case GAMECMD.CMD_TEAM_GET_GROUPLIST when msg.scGetTeamGroupList is { } reply:
                Refill(mTeamGroup, reply.stTeamGroup);
                Fire(GlobalEventDef.EVENT_UI_REFRESH_FIGHTTEAM_GROUPLIST);
                break;

            case GAMECMD.CMD_TEAM_GROUP_CHG when msg.scGroupChange is { } notice:
                Fire(GlobalEventDef.EVENT_UI_REFRESH_FIGHTTEAM_GROUPCHANGE, new EventArgs_Team_GroupChange(notice));
                break;

            case GAMECMD.CMD_TEAM_GET_INVITELIST when msg.scGetGroupInviteList is { } reply:
                Fire(GlobalEventDef.EVENT_UI_REFRESH_FIGHTTEAM_INVITATIONLIST, new EventArgs_Team_InvitationList(reply));
                break;

            case GAMECMD.CMD_TEAM_NOTIFY_GROUP_INVITE when msg.scTeamNotifyGroupInvite is { } notice:
                // The hall asks the player, now or once he is back from a battle.
                mNotifyFTGroupInvatateData = notice;
                Fire(GlobalEventDef.EVENT_UI_NOTICE_TEAMINVITATION);
                break;

            case GAMECMD.CMD_TEAM_CHANGE_RIGHT when msg.scTeamChangeRight is not null:
                AskForOwnTeam();
                Fire(GlobalEventDef.EVENT_PIMM_FIGHTTEAM_RIGHT_REFRESH);
                break;

            case GAMECMD.CMD_TEAM_APPOINT_COMMANDER when msg.scAppointCommander is not null:
            case GAMECMD.CMD_QUIT_FORCE_TEAM when msg.scQuitForceFightTeam is not null:
                AskForOwnTeam();
                break;

            case GAMECMD.CMD_TEAM_JOIN_TEAM_NOTICE when msg.scJoinFightTeamNotice is { } notice:
                OnJoined(notice);
                break;

            case GAMECMD.CMD_TEAM_CHANGE_INFO when msg.scChangeFightTeamInfo is { iResult: 0 }:
                SendFightTeamDetailRequest("");
                Fire(GlobalEventDef.EVENT_UI_CREATE_FIGHTTEAM, new EventArgs_CreatTeam(false, null));
                break;

            case GAMECMD.CMD_TEAM_EXPANDCAPACITY when msg.scExpandCapacity is not null:
                SendFightTeamDetailRequest("");
                break;

            case GAMECMD.CMD_TEAM_APPLY_RED when msg.scApplyRed is { } reply:
                _hasApplications = reply.bIsRed;
                Fire(GlobalEventDef.EVENT_UI_REFRESH_FIGHTTEAM_APPLYREDPOINT, new EventArgs_FightTeamApplyRed(reply));
                break;

            case GAMECMD.CMD_TEAM_LOGIN when msg.scTeamLogin is { } reply:
                OnReturned(reply);
                break;

            case GAMECMD.CMD_TEAM_GROUP_INVITE_ANSWER when msg.scTeamGroupInviteAnswer is { iResult: 0 } reply:
                Fire(GlobalEventDef.EVENT_UI_FIGHTTEAM_INVITATION_ANSWER, new EventArgs_FightTeamGroupAnswer(reply));
                break;

            case GAMECMD.CMD_TEAM_QUEUE_UUID when msg.scTeamQueueUUID is { } reply:
                if (reply.strReqUUID == Profile.mUUID)
                {
                    Profile.mFightTeamUUID = reply.iResult == 0 ? reply.strFightTeamUUID : "";
                    Profile.mFightTeam = reply.iResult == 0 ? reply.strFightTeamName : "";
                }

                Fire(GlobalEventDef.EVENT_UI_FIGHTTEAM_UUID_QUEUE, new EventArgs_FightTeamQUEUEUUID(reply));
                break;

            case GAMECMD.CMD_OPEN_TEAMBOSS when msg.scOpenTeamboss is { iResult: 0 } reply:
                if (mPlayerTeamInfo?.lstBossInfo.Find(boss => boss.iPVEID == reply.iPVEID) is { } opened)
                {
                    opened.bEnable = true;
                }

                Fire(GlobalEventDef.EVENT_PIMM_FIGHTTEAM_BOSS_REFRESH, reply);
                break;

            case GAMECMD.CMD_RANK_TEAM when msg.scRankTeam is { iResult: 0 } reply:
                Fire(GlobalEventDef.EVENT_PIMM_FIGHTTEAM_BOSSDEMAGE_RANK_REFRESH, reply);
                break;

            case GAMECMD.CMD_GET_PLAYERRECORD when msg.scGetPlayerrecord is { } reply:
                mGiftPlayerRecord = reply;
                Fire(GlobalEventDef.EVENT_PIMM_FIGHTTEAM_GIFTRECORD, reply);
                break;

            case GAMECMD.CMD_SEND_MAGICGIFT when msg.scSendMagicgift is { iResult: 0 } reply:
                Fire(GlobalEventDef.EVENT_PIMM_FIGHTTEAM_GIFTSEND, reply);
                break;

            case GAMECMD.CMD_RECV_MAGICGIFT when msg.scRecvMagicgift is { iResult: 0 } reply:
                Fire(GlobalEventDef.EVENT_PIMM_FIGHTTEAM_GIFTRECV, reply);
                break;

            case GAMECMD.CMD_GET_SPEC_TANK when msg.scGetSpecTank is { } reply:
                Fire(GlobalEventDef.EVENT_PIMM_SPEC_TANK, reply);
                break;
        }
    }

    /// <summary>Why the server didn't do what the player wanted; 0 for what it did, and for questions.</summary>
    private static int ResultOf(SCMessage msg) => msg.iCmd switch
    {
        GAMECMD.CMD_CREATE_TEAM => msg.scCreateTeam?.iResult,
        GAMECMD.CMD_REQ_JOIN_TEAM => msg.scReqJoinTeam?.iResult,
        GAMECMD.CMD_QUIT_TEAM => msg.scQuitTeam?.iResult,
        GAMECMD.CMD_TEAM_CHANGE_RIGHT => msg.scTeamChangeRight?.iResult,
        GAMECMD.CMD_QUIT_FORCE_TEAM => msg.scQuitForceFightTeam?.iResult,
        GAMECMD.CMD_TEAM_APPLY_PROCESS => msg.scApplyProcess?.iResult,
        GAMECMD.CMD_TEAM_CHANGE_INFO => msg.scChangeFightTeamInfo?.iResult,
        GAMECMD.CMD_TEAM_EXPANDCAPACITY => msg.scExpandCapacity?.iResult,
        GAMECMD.CMD_CONTRIBUTION_TEAM => msg.scContributionTeam?.iResult,
        GAMECMD.CMD_TEAM_APPOINT_COMMANDER => msg.scAppointCommander?.iResult,
        GAMECMD.CMD_TEAM_GROUP_INVITE_ANSWER => msg.scTeamGroupInviteAnswer?.iResult,
        GAMECMD.CMD_TEAM_GROUP_FORCE_LEAVE => msg.scTeamGroupForceLeave?.iResult,
        GAMECMD.CMD_TEAM_GROUP_LEAVE => msg.scTeamGroupLeave?.iResult,
        GAMECMD.CMD_OPEN_TEAMBOSS => msg.scOpenTeamboss?.iResult,
        GAMECMD.CMD_SEND_MAGICGIFT => msg.scSendMagicgift?.iResult,
        GAMECMD.CMD_RECV_MAGICGIFT => msg.scRecvMagicgift?.iResult,
        _ => 0,
    } ?? 0;

    private static void Refill<T>(List<T> list, IEnumerable<T> now)
    {
        list.Clear();
        list.AddRange(now);
    }

    /// <summary>Captain, vice captains, all others; among them those first who have given most to the team.</summary>
    private static IEnumerable<TeamMember> InOrder(List<TeamMember> members) => members
        .OrderBy(member => member.iMemberRight switch
        {
            TeamMemberRight.en_Right_Captain => 0,
            TeamMemberRight.en_Right_ViceCaptain => 1,
            _ => 2,
        })
        .ThenByDescending(member => member.iTotalContribution);

    private string OwnTeam => Profile.mFightTeamUUID ?? "";

    private void SetTeam(string uuid, string name, TeamMemberRight right)
    {
        Profile.mFightTeamUUID = uuid;
        Profile.mFightTeam = name;
        Profile.mFightMemberRight = right;
    }

    /// <summary>Asks for the player's team and its members.</summary>
    private void AskForOwnTeam()
    {
        SendFightTeamDetailRequest("");
        if (OwnTeam is { Length: > 0 } own)
        {
            SendMemberListRequest(own);
        }
    }

    private void Join(string uuid, string name, TeamMemberRight right, TeamInfo? team)
    {
        SetTeam(uuid, name, right);
        if (right != TeamMemberRight.en_Right_Captain)
        {
            Feedback.GoodNews(Welcome);
        }

        PlayerSystem.SendTeamChatHistoryRequest();
        Fire(GlobalEventDef.EVENT_UI_CREATE_FIGHTTEAM, new EventArgs_CreatTeam(true, team));
    }

    /// <summary>While there was no line, the player may have been sent away or let in. Nobody says so again.</summary>
    private void OnReturned(CMD_TEAM_LOGIN_SC reply)
    {
        var before = Profile.mFightTeamUUID;
        var isOther = before is not null && before != reply.strTeamUUID;
        if (isOther && before!.Length > 0)
        {
            OnLeft(new());
        }

        _isLeaving = false;
        if (isOther && reply.strTeamUUID.Length > 0)
        {
            Join(reply.strTeamUUID, reply.strTeamName, reply.iRight, null);
        }
        else
        {
            SetTeam(reply.strTeamUUID, reply.strTeamName, reply.iRight);
        }

        if (reply.strTeamUUID.Length > 0)
        {
            SendFightTeamDetailRequest("");
        }
    }

    private void OnLeft(CMD_QUIT_TEAM_SC reply)
    {
        if (reply.iResult != 0)
        {
            _isLeaving = false;
            SendFightTeamDetailRequest("");
            return;
        }

        Feedback.Warn(_isLeaving ? Left : SentAway);
        _isLeaving = false;
        SetTeam("", "", TeamMemberRight.en_Right_Member);
        mNotifyFTGroupInvatateData = null;

        // Neither who was there or wants to be nor which rooms are open is the next team's business.
        mMates.Clear();
        _hasApplications = false;
        var players = Sibling<PlayerSystem>();
        players.mFightChatItemData.Clear();
        players.mRoomInviteNoticeList.Clear();
        players.bChatRed = false;
        Fire(GlobalEventDef.EVENT_UI_CHAT_RED, new EventArgs_ChatRed(false));
        Fire(GlobalEventDef.EVENT_FIGHTTEAM_ROOM_INVITE);
        Fire(GlobalEventDef.EVENT_UI_QUIT_FIGHTTEAM);
    }

    /// <summary>Somebody has joined: the player's team, or the player one.</summary>
    private void OnJoined(CMD_TEAM_JOIN_TEAM_NOTICE_SC notice)
    {
        if (Profile.mFightTeamUUID is not { Length: > 0 } team)
        {
            Join(notice.strTeamUUID, notice.strTeamName, TeamMemberRight.en_Right_Member, null);
        }
        else if (Profile.mFightMemberRight is TeamMemberRight.en_Right_Captain or TeamMemberRight.en_Right_ViceCaptain)
        {
            SendApplyRedPointListRequest(team);
            SendApplyListRequest(team);
            LetPlayerGoOn();
        }
    }

    /// <summary>What others do is no reason to keep the player from whatever he does.</summary>
    private static void LetPlayerGoOn() => Feedback.EndWaitInHall();
}
