using Pimm.Room.Framework;

namespace Pimm.Room.Ai;

/// <summary>When and where minds play a card, as its row in the table of tanks says.</summary>
internal sealed class CardUse
{
    private CardUse(ITable table, int row)
    {
        Type = table.getInt(row, "卡牌定位", 0);
        Size = table.getInt(row, "卡牌宽度", 0);
        Reach = table.getFloat(row, "子弹距离", 0);
        if (table.getString(row, "卡牌释放条件", "").Split('#') is [var kind, var types, var radius, var least, ..])
        {
            HasCondition = true;
            Kind = Global.AdvanceAtoi(kind);
            Types = [.. Global.SplitToIntArray(types, '|')];
            Radius = float.TryParse(radius, System.Globalization.CultureInfo.InvariantCulture, out var tiles) ? tiles : 0;
            Least = Global.AdvanceAtoi(least);
        }
    }

    /// <summary>A <see cref="BattleUnitType"/>.</summary>
    public int Type { get; }

    /// <summary>Tiles that a building covers in both directions.</summary>
    public int Size { get; }

    /// <summary>How far it shoots, in tiles.</summary>
    public float Reach { get; }

    /// <summary>Without a condition the card is only played by chance.</summary>
    public bool HasCondition { get; }

    /// <summary>0 counts friends, others enemies; of a skill for the whole field, 1 keeps it for the last blow.</summary>
    public int Kind { get; }

    /// <summary>The types of units that count.</summary>
    public int[] Types { get; } = [];

    public float Radius { get; }

    /// <summary>How many must stand together.</summary>
    public int Least { get; }

    /// <summary>A spell against enemies.</summary>
    public bool Hurts => HasCondition && Type == (int)BattleUnitType.eBUT_FullScreenSkill && Kind != 0;

    /// <summary>It is cast at nothing else, except by chance.</summary>
    public bool IsForLastBlow => Hurts && Kind == 1;

    /// <summary>Null without a row.</summary>
    public static CardUse? Of(string tankTable, int tank) =>
        Global.getCompomentObjectManager().findTable(tankTable) is { } table && table.findRecord(tank) is >= 0 and var row
            ? new CardUse(table, row)
            : null;
}
