using Pimm.Shared.Protocol;

namespace Pimm.LocalServer;

/// <summary>What a player's card tells of his battles, kind by kind. Nothing is paid for it.</summary>
internal static class FightRecords
{
    /// <summary>Both are fought by the rule of levels, for which there are rewards. So they stand beside the rules, under numbers of their own.</summary>
    public const int Attacks = 1001, Duels = 1002;

    /// <param name="kind">A rule, or one of these.</param>
    /// <param name="isBest">He was the best of all who fought.</param>
    public static void Count(AccountSegment player, int kind, bool isWin, bool isBest = false)
    {
        if (player.szActorFightRecord.Find(record => record.iModeId == kind) is not { } record)
        {
            player.szActorFightRecord.Add(record = new() { iModeId = kind });
        }

        record.iBattleCount++;
        record.iWinCount += isWin ? 1 : 0;
        record.iMVPCount += isBest ? 1 : 0;
    }

    /// <summary>Victories over levels, for which there are rewards.</summary>
    public static int WinsOfLevels(AccountSegment player) =>
        player.szActorFightRecord.Find(record => record.iModeId == (int)RoomGameRule.enRoomGameRule_Commander)?.iWinCount ?? 0;
}
