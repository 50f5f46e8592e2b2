namespace Pimm.Room.Framework;

/// <summary>What a beaten NPC leaves behind: a row of the table FightNpcExp.</summary>
public sealed class MixNpcDrop
{
    public int iNpcId { get; init; }

    public int iLv { get; init; }

    /// <summary>Experience for whoever has beaten it.</summary>
    public int iKillExp { get; init; }

    /// <summary>How the drops come to lie there. The tables know one way only.</summary>
    public int iDropType { get; init; }

    /// <summary>Blocks of experience.</summary>
    public IReadOnlyList<int> dropList { get; init; } = [];

    public IReadOnlyList<DropBag> dropBagList { get; init; } = [];

    internal static MixNpcDrop Read(ITable table, int row) => new()
    {
        iNpcId = table.getInt(row, "NpcID", 0),
        iLv = table.getInt(row, "等级", 0),
        iKillExp = table.getInt(row, "击杀经验", 0),
        dropList = Cells.Ints(table.getString(row, "掉落经验块", "")),
        dropBagList =
        [
            .. from pair in Cells.Ints(table.getString(row, "掉落包", "")).Chunk(2)
               where pair.Length == 2
               select new DropBag(pair[0], pair[1]),
        ],
    };
}

/// <param name="iDropId">Names the <see cref="DropDetail"/>s to draw from.</param>
public readonly record struct DropBag(int iDropId, int iChance);

/// <summary>One thing that a drop can give: a row of the table EntityDropDetail.</summary>
/// <param name="iChance">Its weight among the others with the same id.</param>
public readonly record struct DropDetail(int iItemId, int iMaxCount, int iMinCount, int iChance);
