namespace Pimm.Engine.Drawing;

/// <summary>
/// Ground drawn as text, one character a tile, the farthest row first. Its <see cref="Area"/>s lie on each other in
/// the order in which they are written.
/// </summary>
public sealed class Tiles : Group
{
    private readonly Lazy<TileArea> _tall;

    public Tiles() => _tall = new Lazy<TileArea>(() => AreaOf(Tall));

    /// <summary>The rows with blanks or line breaks between them.</summary>
    public string Rows
    {
        get => string.Join(' ', Lines);
        set => Lines = value.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
    }

    /// <summary>Takes the rows from a map, in place of writing them down.</summary>
    public TileText? Map
    {
        get;
        set => (field, Rows) = (value, value?.Rows ?? Rows);
    }

    /// <summary>The characters of tiles with something tall on them, around which the ground is darker.</summary>
    public string Tall { get; set; } = "";

    private string[] Lines { get; set; } = [];

    private int Columns => Lines.Length == 0 ? 0 : Lines.Max(row => row.Length);

    internal TileArea AreaOf(string kinds) => new(
        (column, row) => kinds == Area.Everywhere || kinds.Contains(KindAt(column, row)),
        Columns,
        Lines.Length);

    /// <summary>What lies on an area without leaving a stripe of its own tiles free.</summary>
    internal IEnumerable<Area> Above(Area area) => Shapes.OfType<Area>().SkipWhile(other => other != area).Skip(1).Where(static other => other.Bank == 0);

    /// <summary>The ground's light at a point of the map.</summary>
    internal float LightAt(Vector2 point) => Tall.Length == 0 ? 1 : 1 - 0.36f * _tall.Value.At(point);

    internal Vector3 Place(Vector2 point, float height) => new(point.X - (Columns - 1) / 2f, height, (Lines.Length - 1) / 2f - point.Y);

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

    private char KindAt(int column, int row) => row >= 0 && row < Lines.Length && column >= 0 && column < Lines[row].Length ? Lines[row][column] : ' ';
}
