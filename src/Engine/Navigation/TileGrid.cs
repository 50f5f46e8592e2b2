namespace Pimm.Engine;

/// <summary>
/// A battle field of tiles, some of them blocked, and the ways between them. Tiles count against the axes of the world:
/// tile (0, 0) has the largest x and z.
/// </summary>
/// <param name="origin">The middle of the last tile, which has the smallest x and z.</param>
public sealed class TileGrid(int width, int height, Vector3 origin = default)
{
    private const float Diagonal = 1.41421356f;

    private readonly bool[] _blocked = new bool[width * height];
    private readonly Visit[] _visits = new Visit[width * height];
    private readonly PriorityQueue<int, (float, int)> _open = new();
    private readonly List<int> _tiles = [];
    private int _search;

    public int Width { get; } = width;

    public int Height { get; } = height;

    /// <summary>Half the width of what walks here. Ways keep so far from blocked tiles where there is room.</summary>
    public float Radius { get; set; } = 0.5f;

    public Vector3 MiddleOf(int tx, int ty) => new(Width - 1 - tx + origin.X, origin.Y, Height - 1 - ty + origin.Z);

    /// <summary>The tile of a point; it may lie outside of the grid.</summary>
    public (int X, int Y) TileAt(Vector3 point) => (
        Width - (int)MathF.Floor(point.X - origin.X + 0.5f) - 1,
        Height - (int)MathF.Floor(point.Z - origin.Z + 0.5f) - 1);

    public bool Contains(int tx, int ty) => tx >= 0 && tx < Width && ty >= 0 && ty < Height;

    public bool IsBlocked(int tx, int ty) => !Contains(tx, ty) || _blocked[tx + ty * Width];

    public void Block(int tx, int ty, bool blocked = true)
    {
        if (Contains(tx, ty))
        {
            _blocked[tx + ty * Width] = blocked;
        }
    }

    /// <summary>
    /// Adds the corners of the shortest way, start and end included. If the end can't be reached, the way goes as near to
    /// it as possible. False, and no corner, if there is no way at all.
    /// </summary>
    public bool FindPath(Vector3 from, Vector3 to, List<Vector3> corners)
    {
        var ((startX, startY), goal) = (TileAt(from), Inside(TileAt(to)));
        if (!Contains(startX, startY))
        {
            return false;
        }

        var start = startX + startY * Width;
        var reached = Search(start, goal);
        if (reached == start && goal != (startX, startY))
        {
            return false;
        }

        _tiles.Clear();
        for (var tile = reached; tile != start; tile = _visits[tile].From)
        {
            _tiles.Add(tile);
        }

        from.Y = to.Y = origin.Y;
        var last = TileAt(to) == (reached % Width, reached / Width) ? to : MiddleOf(reached % Width, reached / Width);
        Straighten(from, last, corners);
        return true;
    }

    /// <summary>Leaves out every corner that a straight way can pass by.</summary>
    private void Straighten(Vector3 from, Vector3 to, List<Vector3> corners)
    {
        corners.Add(from);
        var (corner, before) = (from, from);
        for (var i = _tiles.Count - 1; i >= 0; i--)
        {
            var next = i == 0 ? to : MiddleOf(_tiles[i] % Width, _tiles[i] / Width);
            if (before != corner && !IsFree(corner, next))
            {
                corners.Add(before);
                corner = before;
            }

            before = next;
        }

        corners.Add(to);
    }

    private bool IsFree(Vector3 from, Vector3 to)
    {
        var way = Solid.Capsule(from, to, Radius);
        var reach = new Vector3(Radius, 0, Radius);
        var (firstX, firstY) = TileAt(Vector3.Max(from, to) + reach);
        var (lastX, lastY) = TileAt(Vector3.Min(from, to) - reach);
        for (var ty = Math.Max(firstY, 0); ty <= Math.Min(lastY, Height - 1); ty++)
        {
            for (var tx = Math.Max(firstX, 0); tx <= Math.Min(lastX, Width - 1); tx++)
            {
                if (_blocked[tx + ty * Width] && SolidMath.Overlap(way, Solid.Box(MiddleOf(tx, ty), Vector3.One)))
                {
                    return false;
                }
            }
        }

        return true;
    }

    /// <summary>Goes from tile to tile towards the goal; gives the reached tile that is nearest to it.</summary>
    private int Search(int start, (int X, int Y) goal)
    {
        _search++;
        _open.Clear();
        var (best, bestLeft) = (start, Left(start, goal));
        _visits[start] = new Visit(_search, start, 0);
        _open.Enqueue(start, (bestLeft, start));
        while (_open.TryDequeue(out var tile, out var rank))
        {
            var (length, left) = (_visits[tile].Length, Left(tile, goal));
            if (rank.Item1 > length + left)
            {
                // A shorter way to this tile has been found since.
                continue;
            }

            if (left < bestLeft)
            {
                (best, bestLeft) = (tile, left);
            }

            if (left == 0)
            {
                break;
            }

            var (x, y) = (tile % Width, tile / Width);
            for (var side = 0; side < 9; side++)
            {
                var (dx, dy) = (side % 3 - 1, side / 3 - 1);
                if (IsBlocked(x + dx, y + dy) || (dx != 0 && dy != 0 && (IsBlocked(x + dx, y) || IsBlocked(x, y + dy))))
                {
                    continue;
                }

                var next = tile + dx + dy * Width;
                var nextLength = length + (dx != 0 && dy != 0 ? Diagonal : 1);
                if (_visits[next].Search != _search || nextLength < _visits[next].Length)
                {
                    _visits[next] = new Visit(_search, tile, nextLength);
                    _open.Enqueue(next, (nextLength + Left(next, goal), next));
                }
            }
        }

        return best;
    }

    /// <summary>The length of the way if nothing were blocked.</summary>
    private float Left(int tile, (int X, int Y) goal)
    {
        var (x, y) = (Math.Abs(tile % Width - goal.X), Math.Abs(tile / Width - goal.Y));
        return Math.Max(x, y) + (Diagonal - 1) * Math.Min(x, y);
    }

    private (int X, int Y) Inside((int X, int Y) tile) => (Math.Clamp(tile.X, 0, Width - 1), Math.Clamp(tile.Y, 0, Height - 1));

    private readonly record struct Visit(int Search, int From, float Length);
}
