using System.Text;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Player;

/// <summary>The player's fight team. The replies are in FightTeamSystem.Replies.cs.</summary>
public sealed partial class FightTeamSystem : DataSubSystem
{
    /// <summary>The player wants to leave. Else the server's word means that he was sent away.</summary>
    private bool _isLeaving;

    private bool _hasApplications;

    /// <summary>The player's own team; null until the server has told it.</summary>
    public CMD_TEAM_GET_PLAYER_TEAM_INFO_SC? mPlayerTeamInfo { get; private set; }

    /// <summary>The team that was last looked at.</summary>
    public CMD_TEAM_GET_TEAMINFO_SC? mOtherTeamInfo { get; private set; }

    /// <summary>An invitation into a group that the player hasn't answered; the hall shows it and clears it.</summary>
    public CMD_TEAM_NOTIFY_GROUP_INVITE_SC? mNotifyFTGroupInvatateData { get; set; }

    public List<TeamGroup> mTeamGroup { get; } = [];

    /// <summary>The captain first, then the vice captains, then all others.</summary>
    public List<TeamMember> mTeamMember { get; } = [];

    /// <summary>The team whose members <see cref="mTeamMember"/> are.</summary>
    public string mMemberTeamUUID { get; private set; } = "";

    /// <summary>The members of the player's own team, whichever one he has looked at since.</summary>
    public List<TeamMember> mMates { get; } = [];

    /// <summary>Players who want to join.</summary>
    public List<TeamApplyInfo> mTeamApply { get; } = [];

    /// <summary>Gifts sent and received.</summary>
    public CMD_GET_PLAYERRECORD_SC? mGiftPlayerRecord { get; private set; }

    /// <summary>Whether players wait to be let in, and it is this one's business.</summary>
    public bool bIsApplyRed => _hasApplications && Profile.mFightMemberRight is TeamMemberRight.en_Right_Captain or TeamMemberRight.en_Right_ViceCaptain;

    /// <summary>Gifts sent, of <see cref="FightTeamFactory.GiftSendLimit"/>.</summary>
    public int iSendGiftCount => mGiftPlayerRecord?.lstPlayerRecordInfoSend.Count ?? 0;

    public int ViceCapNum() => mMates.Count(member => member.iMemberRight == TeamMemberRight.en_Right_ViceCaptain);

    public void SendQueryFightTeamInfoRequest(int iPage) =>
        SendAndWait(new() { iCmd = GAMECMD.CMD_GET_TEAMLIST, csGetTeamList = new() { iPageIndex = iPage } });

    /// <param name="iNeedCup">Cups that a player must have to join.</param>
    public void SendCreateFightTeamRequest(
        string strTeamName, int iTeamFlagID, string strTeamNotice, em_team_type applyType, int iNeedCup) => SendAndWait(new()
    {
        iCmd = GAMECMD.CMD_CREATE_TEAM,
        csCreateTeam = new()
        {
            strTeamName = WellFormed(strTeamName),
            iTeamFlagID = iTeamFlagID,
            strTeamNotice = WellFormed(strTeamNotice),
            iTeamType = applyType,
            iTeamCupNumMin = iNeedCup,
        },
    });

    public void SendApplyJoinFightTeamRequest(string strTeamUUID) =>
        SendAndWait(new() { iCmd = GAMECMD.CMD_REQ_JOIN_TEAM, csReqJoinTeam = new() { strTeamUUID = strTeamUUID } });

    public void SendQuitFightTeamRequest(string strTeamUUID)
    {
        _isLeaving = true;
        SendAndWait(new() { iCmd = GAMECMD.CMD_QUIT_TEAM, csQuitTeam = new() { strTeamUUID = strTeamUUID } });
    }

    public void SendChangeFightTeamRightRequest(TeamMemberRight enType, string strPlayerUUID, string strTeamUUID) => SendAndWait(new()
    {
        iCmd = GAMECMD.CMD_TEAM_CHANGE_RIGHT,
        csTeamChangeRight = new() { iRight = enType, strUUID = strPlayerUUID, strTeamUUID = strTeamUUID },
    });

    public void SendGroupListRequest(string strTeamUUID) =>
        SendAndWait(new() { iCmd = GAMECMD.CMD_TEAM_GET_GROUPLIST, csGetTeamGroupList = new() { strTeamUUID = strTeamUUID } });

    /// <summary>Invites a member into a group.</summary>
    public void SendInvitationRequest(string strUUID, string strTeamUUID, string strGroupUUID) => Send(new()
    {
        iCmd = GAMECMD.CMD_TEAM_GROUP_INVITE,
        csTeamGroupInvite = new() { strUUID = strUUID, strTeamUUID = strTeamUUID, strGroupUUID = strGroupUUID },
    });

    /// <summary>Accepts an invitation into a group.</summary>
    public void SendInvitationBackRequest(
        string strInviteUUID, string strInviteName, string strTeamUUID, string strGoupUUID) => SendAndWait(new()
    {
        iCmd = GAMECMD.CMD_TEAM_GROUP_INVITE_ANSWER,
        csTeamGroupInviteAnswer = new()
        {
            strInviteUUID = strInviteUUID,
            strInviteName = strInviteName,
            strTeamUUID = strTeamUUID,
            strGoupUUID = strGoupUUID,
        },
    });

    /// <summary>Removes a player from a group.</summary>
    public void SendForceLeaveFightTeamRequest(string strGroupUUID, string strPlayerUUID, string strTeamUUID) => SendAndWait(new()
    {
        iCmd = GAMECMD.CMD_TEAM_GROUP_FORCE_LEAVE,
        csTeamGroupForceLeave = new() { strGroupUUID = strGroupUUID, strPlayerUUID = strPlayerUUID, strTeamUUID = strTeamUUID },
    });

    /// <summary>Leaves a group.</summary>
    public void SendLeaveFightTeamRequest(string strGroupUUID, string strTeamUUID) => SendAndWait(new()
    {
        iCmd = GAMECMD.CMD_TEAM_GROUP_LEAVE,
        csTeamGroupLeave = new() { strGroupUUID = strGroupUUID, strTeamUUID = strTeamUUID },
    });

    /// <param name="strName">"" asks for recommended teams.</param>
    public void SendFightTeamSearchRequest(string strName) =>
        SendAndWait(new() { iCmd = GAMECMD.CMD_TEAM_SEARCH, csTeamsearch = new() { strTeamName = WellFormed(strName) } });

    /// <param name="strTeamUUID">"" asks for the player's own team, and what the player may do in it.</param>
    public void SendFightTeamDetailRequest(string strTeamUUID)
    {
        if (strTeamUUID.Length == 0)
        {
            SendAndWait(new() { iCmd = GAMECMD.CMD_TEAM_GET_PLAYER_TEAM_INFO, csReqPlayerTeamInfo = new() });
        }
        else
        {
            Log.Info($"CMD_TEAM_GET_TEAMINFO|{strTeamUUID}");
            SendAndWait(new() { iCmd = GAMECMD.CMD_TEAM_GET_TEAMINFO, csGetTeamInfo = new() { strTeamUUID = strTeamUUID } });
        }
    }

    public void SendMemberListRequest(string strTeamUUID) =>
        SendAndWait(new() { iCmd = GAMECMD.CMD_TEAM_GET_MEMBER_LIST, csGetMemberList = new() { strTeamUUID = strTeamUUID } });

    /// <summary>Lets a player in, or not.</summary>
    /// <param name="isAccept">1 to accept.</param>
    public void SendDealWithApplyRequest(string strTeamUUID, string strPlayerUUID, int isAccept) => SendAndWait(new()
    {
        iCmd = GAMECMD.CMD_TEAM_APPLY_PROCESS,
        csApplyProcess = new()
        {
            strTeamUUID = strTeamUUID,
            strPlayerUUID = strPlayerUUID,
            iOpType = isAccept == 1 ? TeamApplyOpType.en_TeamApplyOpType_Access : TeamApplyOpType.en_TeamApplyOpType_Reject,
        },
    });

    public void SendApplyListRequest(string strTeamUUID) =>
        SendAndWait(new() { iCmd = GAMECMD.CMD_TEAM_GET_APPLY_LIST, csGetTeamApplyList = new() { strTeamUUID = strTeamUUID } });

    /// <summary>Asks who may be invited into a group.</summary>
    public void SendCanInvitationListRequest(string strTeamUUID, string strGroupUUID) => SendAndWait(new()
    {
        iCmd = GAMECMD.CMD_TEAM_GET_INVITELIST,
        csGetGroupInviteList = new() { strTeamUUID = strTeamUUID, strGroupUUID = strGroupUUID },
    });

    /// <summary>Makes a member the commander of a group, or no longer.</summary>
    public void SendAppointCommondRequest(bool bIsAppoint, string strPlayerUUID, string strTeamUUID) => SendAndWait(new()
    {
        iCmd = GAMECMD.CMD_TEAM_APPOINT_COMMANDER,
        csAppointCommander = new() { bIsAppoint = bIsAppoint, strTeamUUID = strTeamUUID, strUUID = strPlayerUUID },
    });

    public void SendChangeFightTeamRequest(
        string strTeamName,
        int iTeamFlagID,
        string strTeamNotice,
        string strTeamUUID,
        em_team_type applyType,
        int iNeedCup) => SendAndWait(new()
    {
        iCmd = GAMECMD.CMD_TEAM_CHANGE_INFO,
        csChangeFightTeamInfo = new()
        {
            iFlag = iTeamFlagID,
            strDeclaration = strTeamNotice,
            strFightTeamName = strTeamName,
            strTeamUUID = strTeamUUID,
            iTeamType = applyType,
            iTeamCupNumMin = iNeedCup,
        },
    });

    /// <summary>Expels a member.</summary>
    public void SendForceQuitFightTeamMemberRequest(string strTeamUUID, string strUUID) => SendAndWait(new()
    {
        iCmd = GAMECMD.CMD_QUIT_FORCE_TEAM,
        csQuitForceFightTeam = new() { strTeamUUID = strTeamUUID, strUUID = strUUID },
    });

    /// <param name="iID">The number of members wanted.</param>
    public void SendExpandCapacityListRequest(string strTeamUUID, int iID) => SendAndWait(new()
    {
        iCmd = GAMECMD.CMD_TEAM_EXPANDCAPACITY,
        csExpandCapacity = new() { strTeamUUID = strTeamUUID, iID = iID },
    });

    public void SendApplyRedPointListRequest(string strTeamUUID) =>
        SendAndWait(new() { iCmd = GAMECMD.CMD_TEAM_APPLY_RED, csApplyRed = new() { strTeamUUID = strTeamUUID } });

    /// <summary>Asks whether the player has a team.</summary>
    public void SendFightTeamLoginRequest() => SendAndWait(new() { iCmd = GAMECMD.CMD_TEAM_LOGIN, csTeamLogin = new() });

    /// <summary>Asks for the team of a player.</summary>
    public void SendTeamQueueUUIDRequest(string strPlayerUUID, enFightTeamOperation enType)
    {
        if (strPlayerUUID.Length > 0)
        {
            SendAndWait(new()
            {
                iCmd = GAMECMD.CMD_TEAM_QUEUE_UUID,
                csTeamQueueUUID = new() { strPlayerUUID = strPlayerUUID, iOperaID = enType },
            });
        }
    }

    /// <param name="strTeamUUID">"" asks for the player's own team.</param>
    public void SendHonorListRequest(string strTeamUUID = "") =>
        SendAndWait(new() { iCmd = GAMECMD.CMD_TEAM_HONOR_QUEUE, csTeamHonorQueue = new() { strTeamUUID = strTeamUUID } });

    /// <summary>Gives gold to a team.</summary>
    public void SendContributionConfirmRequest(
        int iContributionGold, string strContributionTeamUUID, string strContributionUUID) => SendAndWait(new()
    {
        iCmd = GAMECMD.CMD_CONTRIBUTION_TEAM,
        csContributionTeam = new() { iGolds = iContributionGold, strTeamUUID = strContributionTeamUUID, strUUID = strContributionUUID },
    });

    public void SendFightTeamRoomListRequest() => SendAndWait(new() { iCmd = GAMECMD.CMD_TEAM_FIGHTTEAM_ROOMLIST });

    public void SendOpenTeamBossRequest(int iPVEID, string strTeamUUID) =>
        SendAndWait(new() { iCmd = GAMECMD.CMD_OPEN_TEAMBOSS, csOpenTeamboss = new() { iPVEID = iPVEID, strTeamUUID = strTeamUUID } });

    public void SendBossDemageRankRequest(string strTeamUUID, int iPVEID) =>
        SendAndWait(new() { iCmd = GAMECMD.CMD_RANK_TEAM, csRankTeam = new() { strTeamUUID = strTeamUUID, iPVEID = iPVEID } });

    public void SendPlayerGiftSendRequest(List<stGift> giftList)
    {
        var gifts = new CMD_SEND_MAGICGIFT_CS();
        gifts.lstPlayerGift.AddRange(giftList);
        SendAndWait(new() { iCmd = GAMECMD.CMD_SEND_MAGICGIFT, csSendMagicgift = gifts });
    }

    /// <summary>Takes the gift of a member.</summary>
    public void SendPlayerGiftRecvRequest(string strUUID) =>
        SendAndWait(new() { iCmd = GAMECMD.CMD_RECV_MAGICGIFT, csRecvMagicgift = new() { strUUID = strUUID } });

    public void SendPlayerRecordRequest() =>
        SendAndWait(new() { iCmd = GAMECMD.CMD_GET_PLAYERRECORD, csGetPlayerrecord = new() });

    /// <summary>Asks what the heroes of some players wear.</summary>
    public void SendFightTeamSpecTankListRequest(List<string> strUserUUIDList)
    {
        var players = new CMD_GET_SPEC_TANK_CS();
        players.lstUserID.AddRange(strUserUUIDList);
        SendAndWait(new() { iCmd = GAMECMD.CMD_GET_SPEC_TANK, csGetSpecTank = players });
    }

    /// <summary>Typed text may hold half a character.</summary>
    private static string WellFormed(string text) => Encoding.UTF8.GetString(Encoding.UTF8.GetBytes(text));
}
