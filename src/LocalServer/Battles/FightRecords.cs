using Pimm.Shared.Protocol;

namespace Pimm.LocalServer;

/// <summary>What a player's card tells of his battles, kind by kind. Nothing is paid for it.</summary>
internal static class FightRecords
{
    /// <param name="isBest">He was the best of all who fought.</param>
    public static void Count(AccountSegment player, RoomGameRule rule, bool isWin, bool isBest = false)
    {
        if (player.szActorFightRecord.Find(record => record.iModeId == (int)rule) is not { } record)
        {
            player.szActorFightRecord.Add(record = new() { iModeId = (int)rule });
        }
        record.iBattleCount++;
        record.iWinCount += isWin ? 1 : 0;
        record.iMVPCount += isBest ? 1 : 0;
    }

    /// <summary>Victories over levels, for which there are rewards.</summary>
    public static int WinsOfLevels(AccountSegment player) =>
        player.szActorFightRecord.Find(record => record.iModeId == (int)RoomGameRule.enRoomGameRule_Commander)?.iWinCount ?? 0;
}
