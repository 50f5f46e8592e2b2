using Pimm.Shared.Protocol;
using ProtoBuf;

namespace Pimm.LocalServer;

/// <summary>A clan as it stood in the file a moment ago. What is done to it counts once <see cref="Clans.Save"/> has it.</summary>
internal sealed class Clan(TeamInfoDbData stored, GameTables tables)
{
    /// <summary>A list of them goes into one frame, and whoever has waited longest gives way.</summary>
    private const int MostApplications = 50;

    private const int MostInGroup = 3;

    public TeamInfoDbData Stored => stored;

    public string Id => stored.strTeamUID;

    public List<TeamMemberDbData> Members => stored.stMemberList;

    public List<TeamApplyDbData> Applications => stored.stApplyList;

    /// <summary>All the gold that members have ever given. Level and room follow from it.</summary>
    public Rows.TeamGroupItem Level => ClanRules.Level(tables, stored.iTeamTotalContribution);

    /// <summary>What its members have won in this season.</summary>
    public int Cups => Members.Sum(member => member.iCupNum);

    /// <summary>Won by its members this week, for the chest.</summary>
    public int Crowns => Members.Sum(member => member.iCrownNum);

    public bool IsFull => Members.Count >= Level.mMaxMember;

    /// <summary>There is exactly one, or the clan is gone.</summary>
    public TeamMemberDbData Captain => Members.First(member => member.iRight is TeamMemberRight.en_Right_Captain);

    public int FirstMates => Members.Count(member => member.iRight is TeamMemberRight.en_Right_ViceCaptain);

    /// <summary>The ids of those who belong to a stored clan; nobody when it can't be read.</summary>
    public static List<string> MembersIn(object data)
    {
        try
        {
            return [.. Serializer.Deserialize<TeamInfoDbData>(((byte[])data).AsSpan()).stMemberList.Select(member => member.strUUID)];
        }
        catch (Exception error) when (!Accounts.IsOfComputer(error))
        {
            // The serializer throws whatever the bytes lead it to.
            return [];
        }
    }

    public TeamMemberDbData? Member(string player) => Members.Find(member => member.strUUID == player);

    public bool Has(string player) => Member(player) is not null;

    public TeamApplyDbData? Application(string player) => Applications.Find(application => application.strUUID == player);

    public TeamMemberDbData Add(string player, TeamMemberRight right, int now)
    {
        var member = new TeamMemberDbData { strUUID = player, iRight = right, iJoinTeamTime = now };
        Members.Add(member);
        Applications.RemoveAll(application => application.strUUID == player);
        return member;
    }

    public void Apply(string player, int now)
    {
        if (Application(player) is null)
        {
            Applications.Add(new() { strUUID = player, iApplyTime = now });
            Applications.RemoveRange(0, Math.Max(Applications.Count - MostApplications, 0));
        }
    }

    /// <summary>The members of a group, its leader first; without a group's id, those who are in none.</summary>
    public IEnumerable<TeamMemberDbData> Group(string id) => Members.Where(member => member.strGroupUUID == id).OrderByDescending(member => member.bDirector);

    /// <summary>Gives a member a group to lead. Nobody leads two, so it is called like its leader.</summary>
    public void Lead(TeamMemberDbData member)
    {
        EnterGroup(member, member.strUUID);
        member.bDirector = true;
        stored.stGroupList.Add(new() { strGroupID = member.strUUID, strDirectorUUID = member.strUUID });
    }

    public bool IsFullGroup(string group) => Group(group).Count() >= MostInGroup;

    public static void EnterGroup(TeamMemberDbData member, string group)
    {
        (member.strGroupUUID, member.strMissedGroup) = (group, "");
        member.lstInvitation.Clear();
    }

    /// <summary>A group whose leader goes is no more.</summary>
    /// <returns>Who has left which group.</returns>
    public List<(TeamMemberDbData Member, string Group)> LeaveGroup(TeamMemberDbData member)
    {
        var (group, leaving) = (member.strGroupUUID, new List<(TeamMemberDbData, string)>());
        if (group.Length > 0)
        {
            foreach (var gone in member.bDirector ? Group(group).ToList() : [member])
            {
                (gone.strGroupUUID, gone.bDirector) = ("", false);
                leaving.Add((gone, group));
            }

            stored.stGroupList.RemoveAll(known => known.strDirectorUUID == member.strUUID);
        }

        return leaving;
    }

    /// <summary>Fights make the clan more active, and won ones bring crowns for its chest, unless that is just being opened.</summary>
    public void Fight(TeamMemberDbData member, bool isWin, bool isClaiming)
    {
        stored.iTeamActivity += isWin ? ClanRules.ActivityOfWin : ClanRules.ActivityOfFight;
        member.iCrownNum += isWin && !isClaiming ? 1 : 0;
    }

    /// <summary>Gold lets the clan rise, and whoever gives it in the eyes of the others.</summary>
    public void Give(TeamMemberDbData member, int gold)
    {
        stored.iTeamTotalContribution += gold;
        member.iWeekContribution += gold / ClanRules.GoldOfPoint;
        member.iTotalContribution += gold / ClanRules.GoldOfPoint;
    }

    public TeamChatMessage Say(string player, string text, int now)
    {
        var line = new TeamChatMessage
        {
            iChatChannel = ChatChannelType.en_ChatChannel_FightTeam,
            strChatSend = text,
            strSendUserUUID = player,
            iSendTime = now,
        };
        stored.stTeamChatMessageList.Add(line);
        stored.stTeamChatMessageList.RemoveRange(0, Math.Max(stored.stTeamChatMessageList.Count - KnownNumbers.ChatLines, 0));
        return line;
    }

    /// <summary>A clan that has lost its captain follows the next in rank, and among equals whoever has given most.</summary>
    public void Remove(string player)
    {
        if (Member(player) is { } member)
        {
            LeaveGroup(member);
            Members.Remove(member);
        }

        if (Members.Count > 0 && !Members.Exists(member => member.iRight is TeamMemberRight.en_Right_Captain))
        {
            Members.OrderBy(member => member.iRight).ThenByDescending(member => member.iTotalContribution).First().iRight = TeamMemberRight.en_Right_Captain;
        }
    }

    /// <summary>Whoever hands the clan over becomes first mate, or elder where both places are taken.</summary>
    public void Promote(TeamMemberDbData member, TeamMemberRight right)
    {
        if (right is TeamMemberRight.en_Right_Captain)
        {
            var before = Captain;
            member.iRight = right;
            before.iRight = FirstMates < ClanRules.MostFirstMates ? TeamMemberRight.en_Right_ViceCaptain : TeamMemberRight.en_Right_Elder;
        }
        else
        {
            member.iRight = right;
        }
    }
}
