using ProtoBuf;

namespace Pimm.Shared.Tables;

/// <summary>The content of a packed table file.</summary>
[ProtoContract]
public sealed class TableFile<TRow>
{
    public const int RowTag = 1;

    [ProtoMember(RowTag)] public List<TRow> mSzDataList { get; } = [];
}
