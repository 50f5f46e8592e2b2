using Pimm.Shared.Protocol;
using ProtoBuf;

namespace Pimm.LocalServer;

/// <summary>What the server keeps of a player's island. Ground and clouds are the same for all, so the tables have them.</summary>
[ProtoContract]
internal sealed class Island : Extensible
{
    /// <summary>No ground needs more. Neighbours have healed all of theirs.</summary>
    public const int MostHealth = 999;

    /// <summary>The element on each tile; a large one stands on its first.</summary>
    [ProtoMember(1, IsPacked = true, OverwriteList = true)] public int[] Blocks { get; set; } = new int[Tiles.Count];

    /// <summary>How far each tile has been healed.</summary>
    [ProtoMember(2, IsPacked = true, OverwriteList = true)] public int[] Health { get; set; } = new int[Tiles.Count];

    [ProtoMember(3)] public List<stBubble> Bubbles { get; } = [];

    [ProtoMember(4)] public List<stPimm> Creatures { get; } = [];

    /// <summary>One bit for each element that the player has seen.</summary>
    [ProtoMember(5)] public List<uint> Found { get; } = [];

    /// <summary>When the creatures were saved last, in seconds since 1970.</summary>
    [ProtoMember(6), Past] public int CreaturesSaved { get; set; }

    /// <summary>The building that is being improved, and what that has cost.</summary>
    [ProtoMember(7)] public stUpgradeItem? Upgrade { get; set; }

    [ProtoMember(8)] public string UpgradeCost { get; set; } = "";

    /// <summary>What was given to the player, until the client has saved an island with it.</summary>
    [ProtoMember(9)] public List<Gift> Due { get; } = [];

    /// <summary>What the client has said to have put onto the island since it loaded it.</summary>
    [ProtoMember(180)] public stMapGifts? Arrived { get; set; }

    /// <summary>How much there can be of each line of elements.</summary>
    [ProtoMember(10)] public Dictionary<int, double> Allowed { get; } = [];

    /// <summary>Until when makers have been counted, in seconds since 1970.</summary>
    [ProtoMember(11), Past] public int Counted { get; set; }

    /// <summary>
    /// How many things have come, less two for each merge that is known. The saved island has fewer when there were more merges. Older
    /// islands begin with what is there.
    /// </summary>
    [ProtoMember(470)] public double? Pieces { get; set; }

    /// <summary>Which table of elements <see cref="Allowed"/> was reckoned by.</summary>
    [ProtoMember(12)] public uint Table { get; set; }

    /// <summary>A diamond expedition that was paid for and hasn't begun: there were such before payments set them out.</summary>
    [ProtoMember(13)] public bool ExpeditionPaid { get; set; }

    /// <summary>Creatures that were woken for diamonds, until the client saves them awake.</summary>
    [ProtoMember(14)] public List<int> Woken { get; } = [];
}

/// <summary>The tags 3 to 5 are taken: older accounts have them.</summary>
[ProtoContract]
internal sealed class Gift
{
    [ProtoMember(1)] public int Element { get; set; }

    [ProtoMember(2)] public int Count { get; set; }

    /// <summary>What it has taken the place of.</summary>
    [ProtoMember(6)] public int Instead { get; set; }
}
