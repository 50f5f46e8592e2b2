using Pimm.Shared.Protocol;

namespace Pimm.LocalServer;

/// <summary>What clients hear of a clan: its card, its members, and the news for those who are here.</summary>
internal sealed class ClanCards(Services services)
{
    /// <summary>Says in the chat that a boss was woken. It is the number of a text, as everybody reads it in his own language.</summary>
    public const string BossLine = GameMark.Text + "1597";

    /// <summary>Clients run most battles themselves, and none lasts longer.</summary>
    private const int LongestBattle = 300_000;

    /// <summary>How many seconds a neighbour is here when he comes.</summary>
    private const int NeighbourStays = 3600;

    /// <param name="viewer">Sees whether an answer is still to come.</param>
    public static TeamListInfo Row(Clan clan, string viewer) => new()
    {
        strTeamUUID = clan.Id,
        strTeamName = clan.Stored.strTeamName,
        iSeasonCupNum = clan.Cups,
        iTeamMemberCount = clan.Members.Count,
        iTeamFlagID = clan.Stored.iTeamFlagID,
        iTeamMaxMemberCount = clan.Level.mMaxMember,
        iApplyTime = PendingOf(clan, viewer)?.iApplyTime ?? 0,
        iTeamType = clan.Stored.iTeamType,
        iTeamCupNumMin = clan.Stored.iTeamCupNumMin,
    };

    /// <summary>To somebody new, that he belongs to the clan; to its captain, that somebody wants to.</summary>
    public static SCMessage Welcome(Clan clan) => new()
    {
        iCmd = GAMECMD.CMD_TEAM_JOIN_TEAM_NOTICE,
        scJoinFightTeamNotice = new() { strTeamUUID = clan.Id, strTeamName = clan.Stored.strTeamName },
    };

    public ErrorCode MayJoin(Clan clan, Account player) =>
        ClanRules.MayJoin(clan.Stored.iTeamType, clan.Members.Count, clan.Level.mMaxMember, clan.Stored.iTeamCupNumMin, player.Segment.iCup);

    /// <summary>What somebody has asked for. Once a clan is open to all, nobody waits for an answer: he comes in.</summary>
    private static TeamApplyDbData? PendingOf(Clan clan, string viewer) =>
        clan.Stored.iTeamType is em_team_type.em_team_type_open ? null : clan.Application(viewer);

    /// <summary>Tells the others what has happened to a member.</summary>
    public void Tell(Clan clan, NoticeTeamMsgType what, TeamMemberDbData whom)
    {
        var profile = services.Find(whom.strUUID)?.Profile;
        services.Clans.Tell(clan, new()
        {
            iCmd = GAMECMD.CMD_TEAM_MSG_NOTICE,
            scTeamMsgNotice = new()
            {
                iType = what,
                strPlayerUUID = whom.strUUID,
                strPlayerName = profile?.strName ?? "",
                iNewRight = whom.iRight,
                iPlayerHead = profile?.iHeadId ?? 0,
                bDirector = whom.bDirector,
                iSendTime = services.Now,
            },
        });
    }

    /// <summary>Tells members how the clan is now.</summary>
    public void TellState(Clan clan)
    {
        foreach (var member in clan.Members.Where(member => services.Players.IsOnline(member.strUUID)))
        {
            services.Players.Find(member.strUUID)!.Send(Own(clan, member.strUUID));
        }
    }

    public TeamInfo Founded(Clan clan)
    {
        var stored = clan.Stored;
        var info = new TeamInfo
        {
            strTeamUUID = clan.Id,
            strTeamName = stored.strTeamName,
            strTeamNotice = stored.strTeamNotice,
            strTeamUIDCode = stored.strTeamUIDCode,
            iTeamFlagID = stored.iTeamFlagID,
            iTeamType = stored.iTeamType,
            iTeamCumNumMin = stored.iTeamCupNumMin,
            strCreaterUUID = stored.strCreaterUUID,
            strCreaetName = services.NameOf(stored.strCreaterUUID),
            iTeamLevel = clan.Level.mFightTeamLevel,
            iTeamMaxMemberCount = clan.Level.mMaxMember,
        };
        info.stTeamMembetList.AddRange(MembersOf(clan));
        return info;
    }

    public SCMessage Own(Clan? clan, string player)
    {
        if (clan is null)
        {
            return new() { scReqPlayerTeamInfo = new() { iResult = (int)ErrorCode.en_ErrorCode_SYSERROR, iSelfRight = TeamMemberRight.en_Right_Member } };
        }

        var (stored, calendar) = (clan.Stored, services.Clans.Calendar);
        var reply = new CMD_TEAM_GET_PLAYER_TEAM_INFO_SC
        {
            strTeamUUID = clan.Id,
            strTeamName = stored.strTeamName,
            iTeamFlagID = stored.iTeamFlagID,
            iTeamCupNum = clan.Cups,
            iTeamLevel = clan.Level.mFightTeamLevel,
            strCaptainName = services.NameOf(clan.Captain.strUUID),
            iDirectorCount = clan.Members.Count(member => member.bDirector),
            iDirectorMaxCount = clan.Level.mCommanderNum,
            iTeamRank = RankOf(clan),
            iMemberCount = clan.Members.Count,
            iMemberMaxCount = clan.Level.mMaxMember,
            strTeamNotice = stored.strTeamNotice,
            iSelfRight = clan.Member(player)?.iRight ?? TeamMemberRight.en_Right_Member,
            iApplySize = clan.Applications.Count,
            iTeamType = stored.iTeamType,
            iTeamCupNumMin = stored.iTeamCupNumMin,
            iTeamLevelProcess = stored.iTeamTotalContribution,
            strTeamUIDCode = stored.strTeamUIDCode,
            iTeamActivity = stored.iTeamActivity,
            iChestID = clan.Level.mChestShopItemID,
            iChestCrownNum = clan.Crowns,
            iChestLeftBeginSec = calendar.IsClaiming ? calendar.LeftOfChest : 0,
            iChestLeftEndSec = calendar.IsClaiming ? 0 : calendar.LeftOfChest,
        };
        reply.lstBossInfo.AddRange(services.Clans.Bosses.All.Select(boss => new stBossInfo
        {
            iPVEID = boss.mID,
            bEnable = Bosses.IsAwake(clan, boss.mID),
            iLeftTime = Bosses.IsAwake(clan, boss.mID) ? (int)services.LeftOfDay.TotalSeconds : 0,
        }));
        return new() { iCmd = GAMECMD.CMD_TEAM_GET_PLAYER_TEAM_INFO, scReqPlayerTeamInfo = reply };
    }

    public SCMessage Any(Clan? clan, Account viewer)
    {
        if (clan is null)
        {
            return new() { scGetTeamInfo = new() { iResult = (int)ErrorCode.en_ErrorCode_SYSERROR } };
        }

        var own = Own(clan, viewer.Id).scReqPlayerTeamInfo!;
        var reply = new CMD_TEAM_GET_TEAMINFO_SC
        {
            strTeamUUID = own.strTeamUUID,
            strTeamName = own.strTeamName,
            iTeamFlagID = own.iTeamFlagID,
            iTeamCupNum = own.iTeamCupNum,
            iTeamLevel = own.iTeamLevel,
            strCaptainName = own.strCaptainName,
            iDirectorCount = own.iDirectorCount,
            iDirectorMaxCount = own.iDirectorMaxCount,
            iTeamRank = own.iTeamRank,
            iMemberCount = own.iMemberCount,
            iMemberMaxCount = own.iMemberMaxCount,
            strTeamNotice = own.strTeamNotice,
            bCanApply = !services.Clans.HasClan(viewer.Id) && PendingOf(clan, viewer.Id) is null && MayJoin(clan, viewer) == 0,
            iTeamType = own.iTeamType,
            iTeamCupNumMin = own.iTeamCupNumMin,
            iTeamLevelProcess = own.iTeamLevelProcess,
            iChestID = own.iChestID,
            iChestCrownNum = own.iChestCrownNum,
            iChestLeftBeginSec = own.iChestLeftBeginSec,
            iChestLeftEndSec = own.iChestLeftEndSec,
            strTeamUIDCode = own.strTeamUIDCode,
            iTeamActivity = own.iTeamActivity,
        };
        reply.lstBossInfo.AddRange(own.lstBossInfo);
        return new() { scGetTeamInfo = reply };
    }

    public IEnumerable<TeamMember> MembersOf(Clan clan) => clan.Members.Select(Describe);

    public TeamGroupMember InGroup(TeamMemberDbData member)
    {
        var account = services.Find(member.strUUID) ?? new();
        return new()
        {
            strUUID = member.strUUID,
            strName = account.Name,
            iHeadID = account.Head,
            iState = StateOf(member, account),
        };
    }

    /// <param name="isReady">Has come for the next battle.</param>
    public FightActor InChampionship(TeamMemberDbData member, bool isReady)
    {
        var account = services.Find(member.strUUID) ?? new();
        return new()
        {
            strActorUUID = member.strUUID,
            strName = account.Name,
            iHeadId = account.Head,
            iSex = account.Sex,
            iTankId = services.Rooms.HeroOf(account, 0).iTankID,
            iSegment = account.Segment.iSegment,
            iTeamSegment = account.Segment.iTeamSegment,
            iState = isReady ? ClanRules.FighterIsReady : StateOf(member, account),
        };
    }

    /// <summary>Somebody has joined a group or left it.</summary>
    public SCMessage GroupChange(TeamMemberDbData member, string group, bool isNew) =>
        new() { iCmd = GAMECMD.CMD_TEAM_GROUP_CHG, scGroupChange = new() { strGroupID = group, groupMember = InGroup(member), isAdd = isNew } };

    /// <summary>Tells everybody who is in no group any more.</summary>
    public void TellOfLeaving(Clan clan, List<(TeamMemberDbData Member, string Group)> gone) =>
        gone.ForEach(left => services.Clans.Tell(clan, GroupChange(left.Member, left.Group, isNew: false)));

    /// <summary>For somebody whom the leader of a group wants to have.</summary>
    public SCMessage Invitation(Clan clan, TeamMemberDbData leader)
    {
        var account = services.Find(leader.strUUID) ?? new();
        return new()
        {
            iCmd = GAMECMD.CMD_TEAM_NOTIFY_GROUP_INVITE,
            scTeamNotifyGroupInvite = new()
            {
                strInviteUUID = leader.strUUID,
                strInviteName = account.Name,
                strGroupUUID = leader.strGroupUUID,
                strTeamUUID = clan.Id,
                iTeamSegment = account.Segment.iTeamSegment,
                iHeadID = account.Head,
            },
        };
    }

    /// <summary>Something that was said in the clan.</summary>
    public SCMessage Line(TeamChatMessage line)
    {
        var profile = services.Find(line.strSendUserUUID)?.Profile;
        return new()
        {
            iCmd = GAMECMD.CMD_TEAM_CHAT_NOTICE,
            scTeamChatNotice = new()
            {
                iChatChannel = line.iChatChannel,
                strChatSend = line.strChatSend,
                strSendUserUUID = line.strSendUserUUID,
                iSendHeadID = profile?.iHeadId ?? 0,
                iSendName = profile?.strName ?? "",
                iSendTime = line.iSendTime,
            },
        };
    }

    public IEnumerable<RankPlayerInfo> Ranking(Clan clan, int boss) =>
        Bosses.RankingOf(clan, boss).OrderByDescending(place => place.iDamageValue).Select((place, index) =>
        {
            var account = services.Find(place.strUUID) ?? new();
            return new RankPlayerInfo
            {
                strUUID = place.strUUID,
                strName = account.Name,
                iHeadID = account.Head,
                iSex = account.Sex,
                iPlayerLV = account.Segment.iPlayerLevel,
                iRankPos = index + 1,
                iDamageValue = place.iDamageValue,
                iDuration = (uint)Math.Max(services.Now - (int)place.iBattleTime, 0),
            };
        });

    public TeamMember Describe(TeamMemberDbData member)
    {
        var account = services.Find(member.strUUID) ?? new();
        return new()
        {
            strUUID = member.strUUID,
            strName = account.Name,
            iHeadID = account.Head,
            iMemberRight = member.iRight,
            iSex = account.Sex,
            iSegment = account.Segment.iSegment,
            iTeamSegment = account.Segment.iTeamSegment,
            iWeekContribution = member.iWeekContribution,
            iTotalContribution = member.iTotalContribution,
            iOnLineTime = Math.Max(services.Now - Math.Max(account.Segment.iLastLoginTime, account.LastSeen), 0),
            bOnline = StateOf(member, account),
            bDirector = member.bDirector,
            iCupNum = member.iCupNum,
            iCrownNum = member.iCrownNum,
            bChestgot = account.ClanChestWeek >= services.Clans.Calendar.ThisWeek,
            bTokenChestValue = account.Assets.bTokenChestEnable,
            iPlayerLevel = account.Segment.iPlayerLevel,
        };
    }

    private int StateOf(TeamMemberDbData member, Account player) =>
        services.Neighbours.NumberOf(player.Id) > 0
            ? services.Championships.StateOfNeighbours(member.strGroupUUID)
                ?? (services.Neighbours.IsFighting(player.Id) ? ClanRules.MemberFights
                    : services.Now - player.Segment.iLastLoginTime < NeighbourStays ? ClanRules.MemberIsHere
                    : ClanRules.MemberIsAway)
        : !services.Players.IsOnline(player.Id) ? ClanRules.MemberIsAway
        : services.Hosts.Of(player.Id) is not null || IsInOwnBattle(player) ? ClanRules.MemberFights
        : ClanRules.MemberIsHere;

    /// <summary>A client that has logged in since then fights no longer: the game was ended, or the line lost.</summary>
    private bool IsInOwnBattle(Account player) =>
        player.Battle is { Result: null } battle && services.Now * 1000L - battle.Begun < LongestBattle && battle.Begun / 1000 >= player.Segment.iLastLoginTime;

    private int RankOf(Clan clan) => services.Clans.Ranking().FindIndex(other => other.Id == clan.Id) + 1;
}
