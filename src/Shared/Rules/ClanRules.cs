using Pimm.Shared.Protocol;
using Pimm.Shared.Tables;

namespace Pimm.Shared.Rules;

/// <summary>Who may do what in a clan, for client and server alike. A smaller rank is a higher one.</summary>
public static class ClanRules
{
    /// <summary>Measured by <see cref="TextWidth"/>.</summary>
    public const int WidestName = 12, WidestNotice = 30;

    public const int MostFirstMates = 2;

    /// <summary>How somebody is, in lists of members and groups.</summary>
    public const int MemberIsHere = 1, MemberFights = 2, MemberIsAway = 3;

    /// <summary>Has come for the next battle of a championship.</summary>
    public const int FighterIsReady = 4;

    /// <summary>What a fight of a member, and one that he wins, adds to the activity that wakes bosses.</summary>
    public const int ActivityOfFight = 5, ActivityOfWin = 10;

    /// <summary>How many chests a whole boss is worth. Nobody gets more from it in a day.</summary>
    public const int ChestsOfBoss = 10;

    /// <summary>Gold that counts as one point of contribution.</summary>
    public const int GoldOfPoint = 10;

    /// <summary>Gifts that a player may send a day, at most one to each member.</summary>
    public const int GiftsOfDay = 30;

    /// <summary>From this level on players have clans.</summary>
    public static int OpenLevel(GameTables tables) => OpeningRules.Level(tables, (int)enFunctionOpen.KEY_FUNCTION_UNION);

    /// <summary>Whether a member may order another one about at all.</summary>
    public static bool Outranks(TeamMemberRight member, TeamMemberRight other) => IsRank(member) && IsRank(other) && member < other;

    /// <summary>Whoever is made captain takes the place of the one who gives the order.</summary>
    public static bool MayRank(TeamMemberRight sender, TeamMemberRight other, TeamMemberRight wanted) =>
        Outranks(sender, other) && IsRank(wanted) && wanted != other
        && (sender is TeamMemberRight.en_Right_Captain
            || (sender is TeamMemberRight.en_Right_ViceCaptain && wanted is TeamMemberRight.en_Right_Elder or TeamMemberRight.en_Right_Member));

    public static bool MayExpel(TeamMemberRight sender, TeamMemberRight other) => Outranks(sender, other);

    /// <summary>Edits the clan and appoints who leads its groups.</summary>
    public static bool MayEdit(TeamMemberRight member) => member is TeamMemberRight.en_Right_Captain;

    public static bool MayWakeBoss(TeamMemberRight member) => member is TeamMemberRight.en_Right_Captain or TeamMemberRight.en_Right_ViceCaptain;

    public static bool MayAnswerApplications(TeamMemberRight member) => IsRank(member) && member < TeamMemberRight.en_Right_Member;

    /// <summary>Whether somebody without a clan may join one, or ask for it.</summary>
    /// <param name="cupsNeeded">What the clan asks for.</param>
    /// <returns>Why not; 0 for whoever may.</returns>
    public static ErrorCode MayJoin(em_team_type type, int members, int room, int cupsNeeded, int cups) =>
        type is em_team_type.em_team_type_close ? ErrorCode.en_ErrorCode_ClanClosed
        : members >= room ? ErrorCode.en_ErrorCode_MaxTeamMemberCount
        : cups < cupsNeeded ? ErrorCode.en_ErrorCode_TeamCupNumMin
        : 0;

    /// <summary>The level that a clan has reached.</summary>
    /// <param name="gold">All that its members have ever given.</param>
    public static TeamGroupItem Level(GameTables tables, long gold)
    {
        var reached = new TeamGroupItem();
        foreach (var row in tables.Rows<TeamGroupItem>().Values)
        {
            reached = row;
            gold -= row.mUpCost;
            if (gold < 0 || row.mUpCost <= 0)
            {
                break;
            }
        }

        return reached;
    }

    /// <summary>The gold that a clan still needs for its next level; 0 on the last one.</summary>
    /// <param name="gold">All that its members have ever given.</param>
    public static int MissingGold(GameTables tables, long gold)
    {
        foreach (var row in tables.Rows<TeamGroupItem>().Values.TakeWhile(row => row.mUpCost > 0))
        {
            gold -= row.mUpCost;
            if (gold < 0)
            {
                return (int)-gold;
            }
        }

        return 0;
    }

    /// <summary>The gold with which a clan begins its last level, where nothing more is needed.</summary>
    public static int MostGold(GameTables tables) => tables.Rows<TeamGroupItem>().Values.Sum(row => row.mUpCost);

    private static bool IsRank(TeamMemberRight right) => right is >= TeamMemberRight.en_Right_Captain and <= TeamMemberRight.en_Right_Member;
}
