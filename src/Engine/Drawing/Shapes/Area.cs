namespace Pimm.Engine.Drawing;

/// <summary>All tiles of some kinds as one shape with round corners; stands inside <see cref="Tiles"/>.</summary>
public sealed class Area : Shape
{
    internal const string Everywhere = "*";

    /// <summary>How far one reaches under the next, or the ground would shine through at the border.</summary>
    private const float Overlap = 0.05f;

    private Tiles? _tiles;
    private float _height;

    /// <summary>The characters of its tiles; "*" covers the whole map and one tile around it.</summary>
    public string Of { get; set; } = Everywhere;

    /// <summary>How far it reaches: 0.5 to the border of its tiles, less further out.</summary>
    public float Edge { get; set; } = 0.5f;

    /// <summary>A second colour for every other tile.</summary>
    public Color? Checker { get; set; }

    /// <summary>The colour far from the edge, for water.</summary>
    public Color? Deep { get; set; }

    /// <summary>Leaves a stripe free at the far side, where the bank of sunk water shows.</summary>
    public float Bank { get; set; }

    internal void Lies(Tiles tiles, float height) => (_tiles, _height) = (tiles, height);

    private protected override void AddTo(MeshBuilder mesh, Paint paint)
    {
        if (_tiles is not { } tiles)
        {
            return;
        }

        var area = tiles.AreaOf(Of);
        (TileArea Area, float Edge)[] above = [.. tiles.Above(this).Select(other => (tiles.AreaOf(other.Of), other.Edge))];
        area.Build(
            mesh,
            Edge,
            point => tiles.Place(point, _height),
            ColorAt,
            Bank,
            rim: Deep is null ? 1 : 2,
            isHidden: (corner, size) => Array.Exists(above, other => other.Area.Covers(corner, size, other.Edge + Overlap)));

        Color ColorAt(Vector2 point, (int Column, int Row) tile)
        {
            var color = Checker is { } other && ((tile.Column + tile.Row) & 1) == 0 ? other : paint.Color;
            color = Deep is { } deep ? Engine.Color.Blend(color, deep, area.Around(point, 0.8f)) : color;
            return color.Shade(tiles.LightAt(point));
        }
    }
}
