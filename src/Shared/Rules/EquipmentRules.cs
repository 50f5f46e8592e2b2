using Pimm.Shared.Tables;

namespace Pimm.Shared.Rules;

/// <summary>Who can wear which equipment and how it grows, for client and server alike. Slots count from 0.</summary>
public static class EquipmentRules
{
    /// <summary>The quality of the piece that the smith makes a finer one of.</summary>
    public const int SourceQuality = 3;

    private const int FitsAll = 4;

    /// <summary>Slots open with the hero's quality.</summary>
    public static bool IsOpen(GameTables tables, int slot, int quality)
    {
        return quality >= Cells.Ints(tables.Global(enGlobal.KEY_EQUIP_OPENLEVEL)).ElementAtOrDefault(slot);
    }

    /// <param name="tendency">That of the hero.</param>
    public static bool Suits(EquipItem piece, int tendency)
    {
        return piece.mEquipType == tendency || piece.mEquipType == FitsAll;
    }

    /// <summary>The step to a level, the first of which is 1.</summary>
    public static EquipLvUpItem? Level(GameTables tables, int quality, int level)
    {
        return tables.Rows<EquipLvUpItem>().Values.FirstOrDefault(row => row.mEquipQuilty == quality && row.mEquipLevel == level);
    }

    /// <summary>What is left of a piece's experience within its level.</summary>
    public static int Experience(GameTables tables, int total, int quality, int level)
    {
        return total - tables.Rows<EquipLvUpItem>().Values
            .Where(row => row.mEquipQuilty == quality && row.mEquipLevel > 1 && row.mEquipLevel <= level)
            .DistinctBy(row => row.mEquipLevel)
            .Sum(row => row.mEquipNeedExp);
    }
}
