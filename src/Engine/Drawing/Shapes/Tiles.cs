namespace Pimm.Engine.Drawing;

/// <summary>
/// Ground drawn as text, one character a tile, the farthest row first. Its <see cref="Area"/>s lie on each other in
/// the order in which they are written.
/// </summary>
public sealed class Tiles : Group
{
    private readonly Lazy<TileArea> _tall;
    private string[] _lines = [];

    /// <summary>Of the longest row. Every corner of the ground asks for it.</summary>
    private int _columns;

    public Tiles() => _tall = new Lazy<TileArea>(() => AreaOf(Tall));

    /// <summary>The rows with blanks or line breaks between them.</summary>
    public string Rows
    {
        get => string.Join(' ', _lines);
        set
        {
            _lines = value.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
            _columns = _lines.Length == 0 ? 0 : _lines.Max(static row => row.Length);
        }
    }

    /// <summary>Takes the rows from a map, in place of writing them down.</summary>
    public TileText? Map
    {
        get;
        set => (field, Rows) = (value, value?.Rows ?? Rows);
    }

    /// <summary>The characters of tiles with something tall on them, around which the ground is darker.</summary>
    public string Tall { get; set; } = "";

    internal TileArea AreaOf(string kinds) => new(
        (column, row) => kinds == Area.Everywhere || kinds.Contains(KindAt(column, row)),
        _columns,
        _lines.Length);

    /// <summary>What lies on an area without leaving a stripe of its own tiles free.</summary>
    internal IEnumerable<Area> Above(Area area) => Shapes.OfType<Area>().SkipWhile(other => other != area).Skip(1).Where(static other => other.Bank == 0);

    /// <summary>The ground's light at a point of the map.</summary>
    internal float LightAt(Vector2 point) => Tall.Length == 0 ? 1 : 1 - 0.36f * _tall.Value.At(point);

    internal Vector3 Place(Vector2 point, float height) => new(point.X - (_columns - 1) / 2f, height, (_lines.Length - 1) / 2f - point.Y);

    private protected override void AddTo(MeshBuilder mesh, Paint paint)
    {
        var height = 0f;
        foreach (var area in Shapes.OfType<Area>())
        {
            // A hair above the last one.
            area.Lies(this, height += 0.004f);
        }

        // The topmost is drawn first, so what it hides costs little.
        foreach (var shape in Enumerable.Reverse(Shapes))
        {
            shape.Build(mesh, paint);
        }
    }

    private char KindAt(int column, int row) => row >= 0 && row < _lines.Length && column >= 0 && column < _lines[row].Length ? _lines[row][column] : ' ';
}
