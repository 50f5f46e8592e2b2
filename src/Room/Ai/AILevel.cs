using Pimm.Room.Framework;

namespace Pimm.Room.Ai;

/// <summary>A row of "MiscAILevel": what tanks of a level do at all, and how long they take for it.</summary>
internal sealed class AILevel
{
    private AILevel(int number, ITable? table)
    {
        Number = number;
        if (table?.findRecord(number) is not (>= 0 and var row))
        {
            return;
        }

        IsKnown = true;
        Dodges = table.getInt(row, "是否躲避", 0) != 0;
        SeeksTargets = table.getInt(row, "是否寻找最近的敌方目标", 0) != 0;
        SeeksItems = table.getInt(row, "是否寻找最近的道具", 0) != 0;
        UsesSkills = table.getInt(row, "是否使用技能", 0) != 0;
        UsesItems = table.getInt(row, "是否使用道具", 0) != 0;
        BornWait = table.getInt(row, "出生时原地等待时间(毫秒)", 0);
        NoTargetWait = table.getInt(row, "攻击范围无目标时停留时间(毫秒)", 0);
    }

    public int Number { get; }

    /// <summary>False without a row: such a tank does nothing that needs a permission.</summary>
    public bool IsKnown { get; }

    public bool Dodges { get; }

    public bool SeeksTargets { get; }

    public bool SeeksItems { get; }

    public bool UsesSkills { get; }

    public bool UsesItems { get; }

    /// <summary>In milliseconds, like all waits.</summary>
    public int BornWait { get; }

    public int NoTargetWait { get; }

    public static AILevel Read(int number) => new(number, Global.getCompomentObjectManager().findTable("MiscAILevel"));
}
