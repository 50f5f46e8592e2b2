using System.ComponentModel;
using ProtoBuf;

namespace Pimm.Shared.Tables;

/// <summary>The island of a new player, a row of tiles a row. Each cell has a number for each tile, with spaces between them.</summary>
[Table("Island", nameof(mRow))]
[ProtoContract]
public sealed class IslandItem
{
    /// <summary>From the top, beginning with 1.</summary>
    [ProtoMember(1)] public int mRow { get; set; }
    /// <summary>Templates of the ground, which say how ill it is; 0 is the sea.</summary>
    [ProtoMember(2), DefaultValue("")] public string mGround { get; set; } = "";
    /// <summary>100 and the player's level that drives the cloud away; 0: no cloud.</summary>
    [ProtoMember(3), DefaultValue("")] public string mClouds { get; set; } = "";
    /// <summary>Elements, each on its first tile; creatures are no blocks.</summary>
    [ProtoMember(4), DefaultValue("")] public string mBlocks { get; set; } = "";
    /// <summary>What neighbours have made of it in the course of time, as far as the land is open to them; a creature is a place for any of them.</summary>
    [ProtoMember(5), DefaultValue("")] public string mGrown { get; set; } = "";
}
