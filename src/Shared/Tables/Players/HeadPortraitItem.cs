using System.ComponentModel;
using ProtoBuf;

namespace Pimm.Shared.Tables;

/// <summary>Player portraits.</summary>
[Table("HeadPortrait", nameof(mID))]
[ProtoContract]
public sealed class HeadPortraitItem
{
    /// <summary>The portrait beside messages of the game itself, which players can't choose.</summary>
    public const int OfTheGame = 10000;

    [ProtoMember(1)] public int mID { get; set; }
    /// <summary>Portrait texture name.</summary>
    [ProtoMember(2), DefaultValue("")] public string mIcon { get; set; } = "";
}
