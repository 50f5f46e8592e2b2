using System.ComponentModel;
using ProtoBuf;

namespace Pimm.Shared.Tables;

/// <summary>Icons and sounds of blocks.</summary>
[Table("ElementIcon", nameof(mBlockID))]
[ProtoContract]
public sealed class ElementIconItem
{
    [ProtoMember(1)] public int mBlockID { get; set; }
    /// <summary>Icon texture name.</summary>
    [ProtoMember(2), DefaultValue("")] public string mBlockIcon { get; set; } = "";
    /// <summary>Sound when the block is put down.</summary>
    [ProtoMember(3)] public int mBlockPutSoundID { get; set; }
    [ProtoMember(4)] public int mBlockClickSoundID { get; set; }
    /// <summary>Text id of the name, for buildings only.</summary>
    [ProtoMember(5)] public int mBlockName { get; set; }
    /// <summary>Left empty: the words stand in <see cref="ElementItem"/>.</summary>
    [ProtoMember(6)] public int mBlockDes { get; set; }
}
