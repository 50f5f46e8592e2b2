using Pimm.Shared.Protocol;

namespace Pimm.LocalServer.Features;

/// <summary>Who is in a clan, with what rank, who wants to be, and what members give for its growth.</summary>
internal sealed class TeamMembers(Services services)
{
    private Clans Clans => services.Clans;

    [Answers(GAMECMD.CMD_TEAM_GET_MEMBER_LIST)]
    public SCMessage? List(Connection connection, CSMessage request)
    {
        var reply = new CMD_TEAM_GET_MEMBER_LIST_SC { strTeamUUID = request.csGetMemberList?.strTeamUUID ?? "" };
        if (Clans.Find(reply.strTeamUUID) is { } clan)
        {
            reply.stTeamMembetList.AddRange(Clans.Cards.MembersOf(clan));
        }
        else
        {
            reply.iResult = (int)ErrorCode.en_ErrorCode_SYSERROR;
        }

        return new() { scGetMemberList = reply };
    }

    [Answers(GAMECMD.CMD_TEAM_CHANGE_RIGHT)]
    public SCMessage? Rank(Connection connection, CSMessage request)
    {
        var asked = request.csTeamChangeRight ?? new();
        var refusal = ErrorCode.en_ErrorCode_SYSERROR;
        if (Find(connection, asked.strUUID) is var (clan, sender, member))
        {
            refusal = !ClanRules.MayRank(sender.iRight, member.iRight, asked.iRight)
                    ? ClanRules.MayRank(TeamMemberRight.en_Right_Captain, member.iRight, asked.iRight) ? ErrorCode.en_ErrorCode_NotTeamLeader : refusal
                : asked.iRight is TeamMemberRight.en_Right_ViceCaptain && clan.FirstMates >= ClanRules.MostFirstMates
                    ? ErrorCode.en_ErrorCode_ViceCaptainCountLimit
                : 0;
            if (refusal == 0)
            {
                clan.Promote(member, asked.iRight);
                Clans.SaveForAll(clan);
                Clans.Cards.Tell(clan, NoticeTeamMsgType.en_TeamMsgType_RightChange, member);
                services.Players.Find(member.strUUID)?.Send(Clans.Cards.Own(clan, member.strUUID));
            }
        }

        return new() { scTeamChangeRight = new() { iResult = (int)refusal } };
    }

    /// <summary>Whoever is expelled hears the same as somebody who has left.</summary>
    [Answers(GAMECMD.CMD_QUIT_FORCE_TEAM)]
    public SCMessage? Expel(Connection connection, CSMessage request)
    {
        var refusal = ErrorCode.en_ErrorCode_SYSERROR;
        if (Find(connection, request.csQuitForceFightTeam?.strUUID ?? "") is var (clan, sender, member) && ClanRules.MayExpel(sender.iRight, member.iRight))
        {
            refusal = 0;
            Clans.Leave(clan, member.strUUID);
            services.Players.Find(member.strUUID)?.Send(new() { iCmd = GAMECMD.CMD_QUIT_TEAM, scQuitTeam = new() });
        }

        return new() { scQuitForceFightTeam = new() { iResult = (int)refusal } };
    }

    [Answers(GAMECMD.CMD_TEAM_GET_APPLY_LIST)]
    public SCMessage? Applications(Connection connection, CSMessage request)
    {
        var reply = new CMD_TEAM_GET_APPLY_LIST_SC();
        foreach (var application in Clans.Of(connection.AccountId)?.Applications ?? [])
        {
            var account = services.Find(application.strUUID)!;
            reply.stApplyList.Add(new()
            {
                strUUID = account.Id,
                strName = account.Name,
                iHead = account.Head,
                iSex = account.Sex,
                iSegment = account.Segment.iSegment,
                iTeamSegment = account.Segment.iTeamSegment,
                iApplyTime = application.iApplyTime,
                iLastApplyTime = services.Now - application.iApplyTime,
                iCup = account.Segment.iCup,
            });
        }

        return new() { scGetApplyList = reply };
    }

    /// <summary>A member may look different now. Lists show members as they are, so there is nothing to note, and no answer to it.</summary>
    [Answers(GAMECMD.CMD_TEAM_MEMBER_UPDATE)]
    public SCMessage? HearOfChange(Connection connection, CSMessage request) => null;

    [Answers(GAMECMD.CMD_TEAM_APPLY_RED)]
    public SCMessage? AreApplications(Connection connection, CSMessage request) =>
        new() { scApplyRed = new() { bIsRed = Clans.Of(connection.AccountId) is { Applications.Count: > 0 } } };

    /// <summary>An application for which there is no room stays.</summary>
    [Answers(GAMECMD.CMD_TEAM_APPLY_PROCESS)]
    public SCMessage? Answer(Connection connection, CSMessage request)
    {
        var asked = request.csApplyProcess ?? new();
        var clan = Clans.Of(connection.AccountId);
        var refusal = clan is null || !ClanRules.MayAnswerApplications(clan.Member(connection.AccountId)!.iRight) ? ErrorCode.en_ErrorCode_SYSERROR
            : Clans.HasClan(asked.strPlayerUUID) ? ErrorCode.en_ErrorCode_AlreadyInTeam
            : clan.Application(asked.strPlayerUUID) is null ? ErrorCode.en_ErrorCode_SYSERROR
            : asked.iOpType is TeamApplyOpType.en_TeamApplyOpType_Access && clan.IsFull ? ErrorCode.en_ErrorCode_MaxTeamMemberCount
            : 0;
        if (refusal == 0 && asked.iOpType is TeamApplyOpType.en_TeamApplyOpType_Access)
        {
            Clans.Enter(clan!, asked.strPlayerUUID);
        }
        else if (refusal == 0)
        {
            clan!.Applications.RemoveAll(application => application.strUUID == asked.strPlayerUUID);
            Clans.Save(clan);
        }

        return new() { scApplyProcess = new() { iResult = (int)refusal } };
    }

    /// <summary>Gold lets the clan rise, and raises whoever gave it in the eyes of the others. What its last level needs no more isn't taken.</summary>
    [Answers(GAMECMD.CMD_CONTRIBUTION_TEAM)]
    public SCMessage? Give(Connection connection, CSMessage request)
    {
        var clan = Clans.Of(connection.AccountId);
        var gold = Math.Min(request.csContributionTeam?.iGolds ?? 0, ClanRules.MostGold(services.Tables) - clan?.Stored.iTeamTotalContribution ?? 0);
        var refusal = Pay(connection, clan, gold);
        connection.Send(new() { iCmd = request.iCmd, scContributionTeam = new() { iResult = (int)refusal, iGolds = refusal == 0 ? gold : 0 } });
        return refusal == 0 ? services.NewAssets(connection) : null;
    }

    /// <summary>Pays all that is missing for the next level at once.</summary>
    [Answers(GAMECMD.CMD_TEAM_EXPANDCAPACITY)]
    public SCMessage? Enlarge(Connection connection, CSMessage request)
    {
        var clan = Clans.Of(connection.AccountId);
        var refusal = clan is null || clan.Level.mNextMaxMemberNum == 0 || clan.Level.mNextMaxMemberNum != request.csExpandCapacity?.iID
            ? ErrorCode.en_ErrorCode_SYSERROR
            : clan.Member(connection.AccountId)!.iRight > TeamMemberRight.en_Right_ViceCaptain ? ErrorCode.en_ErrorCode_NotTeamLeader
            : Pay(connection, clan, ClanRules.MissingGold(services.Tables, clan.Stored.iTeamTotalContribution));
        connection.Send(new() { iCmd = request.iCmd, scExpandCapacity = new() { iResult = (int)refusal } });
        return refusal == 0 ? services.NewAssets(connection) : null;
    }

    private ErrorCode Pay(Connection connection, Clan? clan, int gold)
    {
        if (clan is null || gold <= 0)
        {
            return ErrorCode.en_ErrorCode_SYSERROR;
        }

        if (!services.Accounts.Try(connection.AccountId, holding => holding.Take(Holding.Money(enPropId.enPropId_Gold, gold))))
        {
            return ErrorCode.en_ErrorCode_NoEngoughGold;
        }

        clan.Give(clan.Member(connection.AccountId)!, gold);
        Clans.Save(clan);
        return 0;
    }

    /// <summary>The sender, and another member of the same clan.</summary>
    private (Clan Clan, TeamMemberDbData Sender, TeamMemberDbData Member)? Find(Connection connection, string player) =>
        Clans.Of(connection.AccountId) is { } clan && clan.Member(player) is { } member ? (clan, clan.Member(connection.AccountId)!, member) : null;
}
