using Pimm.Core.Net;
using Pimm.Game.Player;
using Pimm.Shared.Protocol;

namespace Pimm.Gallery.Entries;

/// <summary>A clan with people in it, and the sample player is one of them.</summary>
internal static class SampleClan
{
    public const string UUID = "otters";

    private static readonly string[] Names = ["Marigold", "Rosie", "Old Barnacle", "Tim", "Pepper", "Captain Custard", "Moss", "Wilhelmina", "Ink", "Sir Reginald"];

    public static string Name(int person) => Names[person % Names.Length];

    /// <param name="right">The player's own.</param>
    public static PlayInfoData Join(TeamMemberRight right = TeamMemberRight.en_Right_Captain)
    {
        var profile = SamplePlayer.Make(12);
        (profile.mFightTeamUUID, profile.mFightTeam, profile.mFightMemberRight) = (UUID, "Otters", right);
        return profile;
    }

    /// <summary>What the server would say.</summary>
    public static void Hear(SCMessage message) => PBNetworkWrapper.OnRecvLocalPackage(message);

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
}
