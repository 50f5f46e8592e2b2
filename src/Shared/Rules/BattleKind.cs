using Pimm.Shared.Protocol;

namespace Pimm.Shared.Rules;

/// <summary>What kind of battle a rule makes, or a rule on one certain map. Names and goals are numbers of texts.</summary>
public sealed record BattleKind(RoomGameRule Rule)
{
    /// <summary>The map that only this row is about; 0 for all maps of the rule that have no row of their own.</summary>
    public int Map { get; init; }

    /// <summary>Two sides fight each other; otherwise everybody fights for himself.</summary>
    public bool HasSides { get; init; } = true;

    /// <summary>Everybody brings all heroes of his line-up and commands them; otherwise he fights with one of them.</summary>
    public bool BringsLineUp { get; init; }

    /// <summary>The heroes don't march in: they are cards, which the player puts onto the field. Helpers are among them.</summary>
    public bool PlaysCards { get; init; }

    /// <summary>How many players there can be.</summary>
    public int Seats { get; init; } = 6;

    /// <summary>Players' tanks drive as the rule says, for their side; otherwise each only looks after itself.</summary>
    public bool DrivesForSide { get; init; }

    /// <summary>The field is one that a player has drawn: whoever has opened the room.</summary>
    public bool IsDrawn { get; init; }

    /// <summary>The sides fight for posts on the field.</summary>
    public bool HasPosts { get; init; }

    /// <summary>Whoever gathers enough of what grows on the field wins.</summary>
    public bool IsHarvest { get; init; }

    /// <summary>Whoever has beaten the most tanks when the time is over wins.</summary>
    public bool CountsTanks { get; init; }

    /// <summary>Shells stop each other, so all tanks shoot their plain ones.</summary>
    public bool ShellsStopShells { get; init; }

    /// <summary>Each side has a crystal at home.</summary>
    public bool HasCrystals { get; init; }

    /// <summary>
    /// What neighbours' heroes are worth where everybody fights for himself, against that of the player. They take each upgrade at once, and
    /// where one life is all, he may have lost it before he takes his first.
    /// </summary>
    public double WorthOfNeighbours { get; init; } = 1;

    public BattleClock Clock { get; init; }

    /// <summary>The row of GameEntry that says more of it.</summary>
    public int Entry { get; init; } = (int)Rule;

    /// <summary>What players call it.</summary>
    public int Name { get; init; }

    /// <summary>What it is called while friends wait together for opponents; 0 for nothing.</summary>
    public int NameForFriends { get; init; }

    /// <summary>What is to be done; 0 if there is nothing to say.</summary>
    public int Goal { get; init; }

    /// <summary>What the blue side has to do, where that is something else.</summary>
    public int GoalOfBlue { get; init; }

    public bool IsDuel => Seats == 2;

    /// <summary>Players lay the mines that they own. Football goes without.</summary>
    public bool AllowsMines => !BringsLineUp && Rule != RoomGameRule.enRoomGameRule_Soccer;
}

/// <summary>What the clock of a battle shows.</summary>
public enum BattleClock
{
    TimeLeft,
    TimeGone,
    Nothing,
}
