using Pimm.Shared.Protocol;

namespace Pimm.LocalServer.Features;

/// <summary>Groups of three within a clan. The captain says who leads one, and the leader who fights in it.</summary>
internal sealed class TeamGroups(Services services)
{
    private Clans Clans => services.Clans;

    [Answers(GAMECMD.CMD_TEAM_GET_GROUPLIST)]
    public SCMessage? List(Connection connection, CSMessage request) => Describe(services, Clans.Of(connection.AccountId));

    internal static SCMessage Describe(Services services, Clan? clan)
    {
        var (reply, cards) = (new CMD_TEAM_GET_GROUPLIST_SC(), services.Clans.Cards);
        if (clan is not null)
        {
            foreach (var group in clan.Stored.stGroupList)
            {
                var shown = new TeamGroup
                {
                    strGroupID = group.strGroupID,
                    strDirectorUUID = group.strDirectorUUID,
                    strDirectorName = services.NameOf(group.strDirectorUUID),
                };
                if (services.Championships.OfGroup(group.strGroupID) is { } championship)
                {
                    (shown.bIsChampionship, shown.iChampionshipTime) = (true, Math.Max(championship.Begins - services.Now, 0));
                }

                shown.stTeamGroupMember.AddRange(clan.Group(group.strGroupID).Select(cards.InGroup));
                reply.stTeamGroup.Add(shown);
            }
        }

        return new() { iCmd = GAMECMD.CMD_TEAM_GET_GROUPLIST, scGetTeamGroupList = reply };
    }

    [Answers(GAMECMD.CMD_TEAM_APPOINT_COMMANDER)]
    public SCMessage? Appoint(Connection connection, CSMessage request)
    {
        var asked = request.csAppointCommander ?? new();
        var clan = Clans.Of(connection.AccountId);
        var member = clan?.Member(asked.strUUID);
        var refusal = clan is null || member is null || member.bDirector == asked.bIsAppoint ? ErrorCode.en_ErrorCode_SYSERROR
            : !ClanRules.MayEdit(clan.Member(connection.AccountId)!.iRight) ? ErrorCode.en_ErrorCode_NotTeamLeader
            : asked.bIsAppoint && clan.Stored.stGroupList.Count >= clan.Level.mCommanderNum ? ErrorCode.en_ErrorCode_MaxDirectorCount
            : 0;
        if (refusal == 0)
        {
            Clans.Cards.TellOfLeaving(clan!, clan!.LeaveGroup(member!));
            if (asked.bIsAppoint)
            {
                clan.Lead(member!);
                Clans.Tell(clan, Clans.Cards.GroupChange(member!, member!.strGroupUUID, isNew: true));
                Clans.Cards.Tell(clan, NoticeTeamMsgType.en_TeamMsgType_ApplyDirector, member!);
            }

            Clans.Save(clan);
        }

        return new() { scAppointCommander = new() { iResult = (int)refusal } };
    }

    /// <summary>Who isn't in a group yet.</summary>
    [Answers(GAMECMD.CMD_TEAM_GET_INVITELIST)]
    public SCMessage? Candidates(Connection connection, CSMessage request)
    {
        var reply = new CMD_TEAM_GET_INVITELIST_SC();
        if (Clans.Of(connection.AccountId) is { } clan && clan.Member(connection.AccountId)!.bDirector)
        {
            reply.szMemberList.AddRange(clan.Group("").Select(Clans.Cards.Describe));
        }

        return new() { scGetGroupInviteList = reply };
    }

    /// <summary>An invitation is remembered: without one, nobody comes in.</summary>
    [Answers(GAMECMD.CMD_TEAM_GROUP_INVITE)]
    public SCMessage? Invite(Connection connection, CSMessage request)
    {
        var clan = Clans.Of(connection.AccountId);
        var leader = clan?.Member(connection.AccountId);
        var member = clan?.Member(request.csTeamGroupInvite?.strUUID ?? "");
        var refusal = member is null || leader is not { bDirector: true } ? ErrorCode.en_ErrorCode_SYSERROR
            : member.strGroupUUID.Length > 0 ? ErrorCode.en_ErrorCode_AlreadyInGroup
            : clan!.IsFullGroup(leader.strGroupUUID) ? ErrorCode.en_ErrorCode_TeamGroupIsFull
            : 0;
        if (refusal != 0)
        {
            return new() { iCmd = GAMECMD.CMD_ERROR_MSG, scErrorMsg = new() { iErrorCode = refusal } };
        }

        var here = services.Players.Find(member!.strUUID);
        member.lstInvitation.Remove(leader!.strGroupUUID);
        member.lstInvitation.Add(leader.strGroupUUID);
        member.strMissedGroup = here is null ? leader.strGroupUUID : "";
        Clans.Save(clan!);
        here?.Send(Clans.Cards.Invitation(clan!, leader));
        return null;
    }

    [Answers(GAMECMD.CMD_TEAM_GROUP_INVITE_ANSWER)]
    public SCMessage? Accept(Connection connection, CSMessage request)
    {
        var group = request.csTeamGroupInviteAnswer?.strGoupUUID ?? "";
        var clan = Clans.Of(connection.AccountId);
        var member = clan?.Member(connection.AccountId);
        var leader = clan?.Group(group).FirstOrDefault(other => other.bDirector);
        var refusal = leader is null || !member!.lstInvitation.Contains(group) ? ErrorCode.en_ErrorCode_SYSERROR
            : member.strGroupUUID.Length > 0 ? ErrorCode.en_ErrorCode_AlreadyInGroup
            : clan!.IsFullGroup(group) ? ErrorCode.en_ErrorCode_TeamGroupIsFull
            : 0;
        if (refusal == 0)
        {
            Clan.EnterGroup(member!, group);
            Clans.Save(clan!);
            Clans.Tell(clan!, Clans.Cards.GroupChange(member!, group, isNew: true));
        }

        return new()
        {
            scTeamGroupInviteAnswer = new()
            {
                iResult = (int)refusal,
                strPlayerName = leader is null ? "" : services.NameOf(leader.strUUID),
                strTeamUUID = clan?.Id ?? "",
            },
        };
    }

    [Answers(GAMECMD.CMD_TEAM_GROUP_FORCE_LEAVE)]
    public SCMessage? Remove(Connection connection, CSMessage request)
    {
        var clan = Clans.Of(connection.AccountId);
        var leader = clan?.Member(connection.AccountId);
        var member = clan?.Member(request.csTeamGroupForceLeave?.strPlayerUUID ?? "");
        var done = leader is { bDirector: true } && member is not null && member != leader
            && member.strGroupUUID == leader.strGroupUUID && Leave(clan!, member);
        return new() { scTeamGroupForceLeave = new() { iResult = done ? 0 : (int)ErrorCode.en_ErrorCode_SYSERROR } };
    }

    [Answers(GAMECMD.CMD_TEAM_GROUP_LEAVE)]
    public SCMessage? Leave(Connection connection, CSMessage request)
    {
        var clan = Clans.Of(connection.AccountId);
        var done = clan?.Member(connection.AccountId) is { strGroupUUID.Length: > 0 } member && Leave(clan, member);
        return new() { scTeamGroupLeave = new() { iResult = done ? 0 : (int)ErrorCode.en_ErrorCode_SYSERROR } };
    }

    private bool Leave(Clan clan, TeamMemberDbData member)
    {
        var gone = clan.LeaveGroup(member);
        Clans.Save(clan);
        Clans.Cards.TellOfLeaving(clan, gone);
        return true;
    }
}
