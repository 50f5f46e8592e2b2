using System.Text;
using Pimm.Core.Net;
using Pimm.Game.Player;

namespace Pimm.Gallery.Entries;

/// <summary>A clan with people in it, and the sample player is one of them.</summary>
internal static class SampleClan
{
    public const string UUID = "otters";
    private const int Members = 12;

    private static readonly int[] Skins = [1, 3, 13, 19, 26, 5, 14, 28, 10, 16];

    private static readonly string[] Names =
        ["Marigold", "Rosie", "Old Barnacle", "Tim", "Pepper", "Captain Custard", "Moss", "Wilhelmina", "Ink", "Sir Reginald"];
    private static readonly string[] Clans = ["Otters", "Salty Dogs", "The Late Ones", "Pancake Fleet", "Moss & Co", "Tidepool", "Nine Lives", "Anchors Away"];

    public static string Name(int person) => Names[person % Names.Length];

    /// <param name="right">The player's own.</param>
    public static PlayInfoData Join(TeamMemberRight right = TeamMemberRight.en_Right_Captain)
    {
        var profile = SamplePlayer.Make(12);
        (profile.mFightTeamUUID, profile.mFightTeam, profile.mFightMemberRight) = (UUID, "Otters", right);
        var team = new CMD_TEAM_GET_PLAYER_TEAM_INFO_SC
        {
            strTeamUUID = UUID, strTeamName = "Otters", iTeamFlagID = 3, iTeamCupNum = 1240, iTeamLevel = 3, strCaptainName = Name(5), iDirectorCount = 1,
            iDirectorMaxCount = 2, iTeamRank = 4, iMemberCount = Members, iMemberMaxCount = 20, strTeamNotice = "Be kind, hit bosses.", iSelfRight = right,
            iApplySize = 3, iTeamType = em_team_type.em_team_type_aprove, iTeamLevelProcess = 21400, iChestCrownNum = 24, iChestLeftEndSec = 93000,
            strTeamUIDCode = "OTTR42", iTeamActivity = 12460,
        };
        team.lstBossInfo.AddRange([new() { iPVEID = 5001, bEnable = true, iLeftTime = 40000 }, new() { iPVEID = 5002 }, new() { iPVEID = 5003 }]);
        Hear(new() { iCmd = GAMECMD.CMD_TEAM_GET_PLAYER_TEAM_INFO, scReqPlayerTeamInfo = team });
        return profile;
    }

    /// <summary>What the server would say.</summary>
    public static void Hear(SCMessage message) => PBNetworkWrapper.OnRecvLocalPackage(message);

    /// <summary>The clan as everybody may know it.</summary>
    public static void HearFacts() => Hear(new()
    {
        iCmd = GAMECMD.CMD_TEAM_GET_TEAMINFO,
        scGetTeamInfo = new()
        {
            strTeamUUID = UUID, strTeamName = "Otters", iTeamFlagID = 3, iTeamCupNum = 1240, iTeamLevel = 3, strCaptainName = Name(5), iDirectorMaxCount = 2,
            iTeamRank = 4, iMemberCount = Members, iMemberMaxCount = 20, strTeamNotice = "Be kind, hit bosses.", iTeamType = em_team_type.em_team_type_aprove,
            iTeamLevelProcess = 21400, iChestID = 2, iChestCrownNum = 42, iChestLeftBeginSec = 40000, strTeamUIDCode = "OTTR42", bCanApply = true,
        },
    });

    /// <summary>The members of the clan that was asked about last.</summary>
    public static void HearMembers(string player = "")
    {
        var list = new CMD_TEAM_GET_MEMBER_LIST_SC();
        list.stTeamMembetList.AddRange(Everybody(player));
        Hear(new() { iCmd = GAMECMD.CMD_TEAM_GET_MEMBER_LIST, scGetMemberList = list });

        var record = new CMD_GET_PLAYERRECORD_SC();
        record.lstPlayerRecordInfoSend.Add(new() { strUUID = "person5" });
        record.lstPlayerRecordInfoRecv.Add(Gift("person1", false));
        record.lstPlayerRecordInfoRecv.Add(Gift("person5", true));
        Hear(new() { iCmd = GAMECMD.CMD_GET_PLAYERRECORD, scGetPlayerrecord = record });

        var tanks = new CMD_GET_SPEC_TANK_SC();
        tanks.lstTank.AddRange(list.stTeamMembetList.Select((member, i) =>
        {
            var tank = new stSpecTank { strUUID = member.strUUID };
            tank.lstSkinList.Add(new() { iSkinID = Skins[i % Skins.Length] });
            return tank;
        }));
        Hear(new() { iCmd = GAMECMD.CMD_GET_SPEC_TANK, scGetSpecTank = tanks });
    }

    public static IEnumerable<TeamMember> Everybody(string player) => Enumerable.Range(0, Members).Select(i => new TeamMember
    {
        strUUID = i == 2 && player.Length > 0 ? player : $"person{i}", strName = Name(i), iHeadID = 1 + i % 12, iPlayerLevel = 10 + i,
        iMemberRight = i switch
        {
            5 => TeamMemberRight.en_Right_Captain,
            1 or 3 => TeamMemberRight.en_Right_ViceCaptain,
            4 => TeamMemberRight.en_Right_Elder,
            _ => TeamMemberRight.en_Right_Member,
        },
        iTotalContribution = 14900 - 700 * i, iWeekContribution = 1490 - 70 * i, bOnline = 1 + i % 3, iOnLineTime = 4000 * i,
        iCupNum = 100 + 10 * i, iCrownNum = i, iSegment = 1 + i % 5, iTeamSegment = 1 + i % 4, iSex = (enSex)(i % 2), bDirector = i == 4,
    });

    public static void HearGroups(string player)
    {
        var group = new TeamGroup { strGroupID = "group", strDirectorUUID = player, strDirectorName = "Rosie" };
        group.stTeamGroupMember.AddRange(
        [
            new() { strUUID = "person3", strName = Name(3), iHeadID = 4, iState = 2 },
            new() { strUUID = player, strName = "Rosie", iHeadID = 3, iState = 1 },
        ]);
        var reply = new CMD_TEAM_GET_GROUPLIST_SC();
        reply.stTeamGroup.Add(group);
        Hear(new() { iCmd = GAMECMD.CMD_TEAM_GET_GROUPLIST, scGetTeamGroupList = reply });
    }

    public static IEnumerable<TeamListInfo> All => Clans.Select((name, i) => new TeamListInfo
    {
        strTeamUUID = name, strTeamName = name, iSeasonCupNum = 1600 - 130 * i,
        iTeamFlagID = 1 + i, iTeamMemberCount = 6 + i, iTeamMaxMemberCount = 10 + 5 * (i / 3),
        iApplyTime = i == 2 ? 30 : 0, iTeamType = i == 2 ? em_team_type.em_team_type_aprove : em_team_type.em_team_type_open,
    });

    public static void HearClans()
    {
        var reply = new CMD_TEAM_SEARCH_SC();
        reply.lstTeamInfo.AddRange(All);
        Hear(new() { iCmd = GAMECMD.CMD_TEAM_SEARCH, scTeamsearch = reply });
    }

    public static void HearApplications()
    {
        var reply = new CMD_TEAM_GET_APPLY_LIST_SC();
        reply.stApplyList.AddRange(Enumerable.Range(6, 4).Select(i => new TeamApplyInfo
        {
            strName = Name(i), strUUID = $"person{i}", iHead = i, iLastApplyTime = 900 * i,
            iCup = 20 * i, iSegment = 1 + i % 5, iTeamSegment = 1 + i % 4, iSex = (enSex)(i % 2),
        }));
        Hear(new() { iCmd = GAMECMD.CMD_TEAM_GET_APPLY_LIST, scGetApplyList = reply });
    }

    public static CMD_QUERY_PLAYERINFO_SC Person(int person, TeamMemberRight right)
    {
        var reply = new CMD_QUERY_PLAYERINFO_SC
        {
            actorBaseInfo = new() { strUUID = $"person{person}", strActorName = Name(person), iHeadId = 1 + person % 12 },
            accountSegmentInfo = new() { iPlayerLevel = 10 + person, strTeamUUID = UUID, strTeamName = "Otters", teamSegRight = (int)right },
        };
        reply.szTankList.AddRange(Enumerable.Range(0, 7).Select(place => new TankInfo
        {
            iTankID = 13 + place, iQuality = 1 + place % 6, iHealthLv = 9 + place, iCommonAttackLv = 1, iSuperSkillLv = 1,
        }));
        return reply;
    }

    private static stPlayerRecordInfo Gift(string from, bool isTaken)
    {
        var gift = new stPlayerRecordInfo { strUUID = from, header = new() { strActorName = Encoding.UTF8.GetBytes(from) } };
        gift.lstMagicGiftInfo.Add(new() { strAward = "7#561#1", bAlreadyGet = isTaken });
        return gift;
    }
}
