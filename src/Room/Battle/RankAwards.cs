using Pimm.Room.Framework;
using Pimm.Shared.Protocol;
using static Pimm.Room.Framework.EntityPropDef;

namespace Pimm.Room.Battle;

/// <summary>
/// What a rank in a free-for-all is worth. The server books results, so no game asks for it by itself; it is there for results that a
/// room grants.
/// </summary>
internal sealed class RankAwards(TankGame game)
{
    private bool IsFreeForAll => game.Kind is { HasSides: false, IsDuel: false };

    public int getPlayerFightExp(int iRank) => game.m_bCustomRoom ? 0
        : IsFreeForAll ? TableRow.Find("RankAward", iRank)?.Int("经验") ?? 0
        : game.Kind is { HasSides: false } ? TankGame.Cfg?.getInt($"单挑第{iRank}名经验", 0) ?? 0
        : 0;

    /// <summary>Gold for the longest streak. What is longer than the table is paid like its end.</summary>
    public static int getContinueKillGold(IEntity player)
    {
        var longest = TableRow.All("KillAward").LastOrDefault()?.Int("Kill") ?? 0;
        return TableRow.Find("KillAward", Math.Min(player.getProperty(PROP_ENTITY_MAX_CONTINUE_KILL, 0), longest))?.Int("金币") ?? 0;
    }

    /// <summary>The season level of a player's points. A room inside the client knows of no seasons: everybody has the first one.</summary>
    public static int getValiantLevel(int iValiant) => 1;

    public static void setExternCups(AccountSegment curSegment, int icups)
    {
        curSegment.iCupsWeek = Math.Max(curSegment.iCupsWeek + icups, 0);
        curSegment.iCupsMonth = Math.Max(curSegment.iCupsMonth + icups, 0);
    }
}
