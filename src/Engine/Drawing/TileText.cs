using System.Text;

namespace Pimm.Engine.Drawing;

/// <summary>
/// A map drawn as text, which the packer makes from a map of numbers: one character a tile, the farthest row first, the
/// smallest x at its beginning.
/// </summary>
public sealed class TileText : Asset, IPackedAsset<TileText>
{
    public static string Folder => "grounds";

    public required string Rows { get; init; }

    static TileText IPackedAsset<TileText>.Read(string name, ReadOnlyMemory<byte> data) =>
        new() { Name = name, Rows = Encoding.UTF8.GetString(data.Span) };
}
