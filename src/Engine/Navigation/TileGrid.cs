namespace Pimm.Engine;

/// <summary>
/// A battle field of tiles, some of them blocked, and the ways between them. Tiles count against the axes of the world:
/// tile (0, 0) has the largest x and z.
/// </summary>
/// <param name="origin">The middle of the last tile, which has the smallest x and z.</param>
public sealed class TileGrid(int width, int height, Vector3 origin = default)
{
    private const float Diagonal = 1.41421356f;

    // What stands a little inside a wall, pushed there by others, still gets away from it in a straight line.
    private const float Tolerance = 0.02f;

    private readonly bool[] _blocked = new bool[width * height];
    private readonly Visit[] _visits = new Visit[width * height];
    private readonly PriorityQueue<int, long> _open = new();
    private readonly List<int> _tiles = [];
    private int _search;
    private int _size = 1;

    public int Width { get; } = width;

    public int Height { get; } = height;

    /// <summary>Half the width of what walks here. Ways keep so far from blocked tiles, and out of gaps that are too narrow.</summary>
    public float Radius
    {
        get;
        set
        {
            field = value;
            _size = Math.Max((int)MathF.Ceiling((value - Tolerance) * 2), 1);
        }
    } = 0.5f;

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

    /// <summary>Whether nothing is in the way of something that is twice the radius wide. Both ends may be the same.</summary>
    public bool IsFree(Vector3 from, Vector3 to, float radius)
    {
        from.Y = to.Y = origin.Y;
        radius = MathF.Max(radius - Tolerance, 0);
        var reach = new Vector3(radius, 0, radius);
        var (firstX, firstY) = TileAt(Vector3.Max(from, to) + reach);
        var (lastX, lastY) = TileAt(Vector3.Min(from, to) - reach);
        for (var ty = Math.Max(firstY, 0); ty <= Math.Min(lastY, Height - 1); ty++)
        {
            for (var tx = Math.Max(firstX, 0); tx <= Math.Min(lastX, Width - 1); tx++)
            {
                if (_blocked[tx + ty * Width] && Touches(from - MiddleOf(tx, ty), to - MiddleOf(tx, ty), radius))
                {
                    return false;
                }
            }
        }

        return true;
    }

    /// <summary>
    /// Adds the corners of the shortest way, start and end included. If the end can't be reached, the way goes as near to
    /// it as possible, and ends where it began if that is already the nearest place. False, and no corner, outside of the grid.
    /// </summary>
    public bool FindPath(Vector3 from, Vector3 to, List<Vector3> corners)
    {
        if (!Contains(TileAt(from).X, TileAt(from).Y))
        {
            return false;
        }

        from.Y = to.Y = origin.Y;
        var (start, goal) = (OpenPlaceAt(from), PlaceAt(to));
        var isOpen = TileAt(to) is var (toX, toY) && Contains(toX, toY) && IsOpen(goal % Width, goal / Width);
        if (isOpen && IsFree(from, to, Radius))
        {
            corners.Add(from);
            corners.Add(to);
            return true;
        }

        var reached = Search(start, goal);
        _tiles.Clear();
        for (var tile = reached; tile != start; tile = _visits[tile].From)
        {
            _tiles.Add(tile);
        }

        if (reached != start)
        {
            // Who stands beside the middle of its tile may have to go there first to get round a corner.
            _tiles.Add(start);
        }

        Straighten(from, isOpen && reached == goal ? to : reached == start ? from : MiddleOf(reached), corners);
        return true;
    }

    /// <summary>Whether a way passes through a tile. The tile lies at the origin; a way along its side only touches it.</summary>
    private static bool Touches(Vector3 from, Vector3 to, float radius)
    {
        const float Half = 0.5f;
        return Crosses(from, to, Half + radius, Half) || Crosses(from, to, Half, Half + radius)
            || IsNear(from, to, new Vector3(Half, from.Y, Half), radius) || IsNear(from, to, new Vector3(Half, from.Y, -Half), radius)
            || IsNear(from, to, new Vector3(-Half, from.Y, Half), radius) || IsNear(from, to, new Vector3(-Half, from.Y, -Half), radius);
    }

    /// <summary>Whether a line crosses a rectangle around the origin.</summary>
    private static bool Crosses(Vector3 from, Vector3 to, float halfX, float halfZ)
    {
        var (enter, leave) = (0f, 1f);
        return Clip(from.X, to.X - from.X, halfX, ref enter, ref leave) && Clip(from.Z, to.Z - from.Z, halfZ, ref enter, ref leave);

        static bool Clip(float start, float way, float half, ref float enter, ref float leave)
        {
            if (way == 0)
            {
                return MathF.Abs(start) < half;
            }

            var (a, b) = ((-half - start) / way, (half - start) / way);
            enter = MathF.Max(enter, MathF.Min(a, b));
            leave = MathF.Min(leave, MathF.Max(a, b));
            return enter < leave;
        }
    }

    private static bool IsNear(Vector3 from, Vector3 to, Vector3 point, float radius)
    {
        var (way, toPoint) = (to - from, point - from);
        var length = way.LengthSquared();
        var part = length == 0 ? 0 : Math.Clamp(Vector3.Dot(toPoint, way) / length, 0, 1);
        return (toPoint - way * part).LengthSquared() < radius * radius;
    }

    /// <summary>Leaves out every corner that a straight way can pass by.</summary>
    private void Straighten(Vector3 from, Vector3 to, List<Vector3> corners)
    {
        corners.Add(from);
        var (corner, before) = (from, from);
        for (var i = _tiles.Count - 1; i >= 0; i--)
        {
            var next = i == 0 ? to : MiddleOf(_tiles[i]);
            if (before != corner && !IsFree(corner, next, Radius))
            {
                corners.Add(before);
                corner = before;
            }

            before = next;
        }

        corners.Add(to);
    }

    /// <summary>Goes from place to place towards the goal; gives the reached one that is nearest to it.</summary>
    private int Search(int start, int goal)
    {
        _search++;
        _open.Clear();
        var (best, bestLeft) = (start, Left(start, goal));
        _visits[start] = new Visit(_search, start, 0);
        _open.Enqueue(start, Rank(bestLeft, start));
        while (_open.TryDequeue(out var tile, out var rank))
        {
            var (length, left) = (_visits[tile].Length, Left(tile, goal));
            if (rank > Rank(length + left, tile))
            {
                // A shorter way to this place has been found since.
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
                if (side == 4 || !IsOpen(x + dx, y + dy) || (dx != 0 && dy != 0 && !(IsOpen(x + dx, y) && IsOpen(x, y + dy))))
                {
                    continue;
                }

                var next = tile + dx + dy * Width;
                var nextLength = length + (dx != 0 && dy != 0 ? Diagonal : 1);
                if (_visits[next].Search != _search || nextLength < _visits[next].Length)
                {
                    _visits[next] = new Visit(_search, tile, nextLength);
                    _open.Enqueue(next, Rank(nextLength + Left(next, goal), next));
                }
            }
        }

        return best;
    }

    /// <summary>Orders by length, then by place. The bits of positive numbers are in the order of the numbers.</summary>
    private static long Rank(float length, int tile) => ((long)BitConverter.SingleToInt32Bits(length) << 32) | (uint)tile;

    /// <summary>The length of the way if nothing were blocked.</summary>
    private float Left(int tile, int goal)
    {
        var (x, y) = (Math.Abs(tile % Width - goal % Width), Math.Abs(tile / Width - goal / Width));
        return Math.Max(x, y) + (Diagonal - 1) * Math.Min(x, y);
    }

    // What is wider than a tile covers a square of several, and its place is the first of them.

    private bool IsOpen(int tx, int ty)
    {
        for (var y = ty; y < ty + _size; y++)
        {
            for (var x = tx; x < tx + _size; x++)
            {
                if (IsBlocked(x, y))
                {
                    return false;
                }
            }
        }

        return true;
    }

    /// <summary>The place within the grid that is nearest to a point.</summary>
    private int PlaceAt(Vector3 point)
    {
        var shift = (_size - 1) / 2f;
        var (tx, ty) = TileAt(point + new Vector3(shift, 0, shift));
        return Math.Clamp(tx, 0, Math.Max(Width - _size, 0)) + Math.Clamp(ty, 0, Math.Max(Height - _size, 0)) * Width;
    }

    /// <summary>Where something begins that may stand half beside its place, or that others have pushed to a wall.</summary>
    private int OpenPlaceAt(Vector3 point)
    {
        var place = PlaceAt(point);
        var (best, bestDistance) = (place, float.MaxValue);
        for (var side = 0; side < 9 && !IsOpen(place % Width, place / Width); side++)
        {
            var (x, y) = (place % Width + side % 3 - 1, place / Width + side / 3 - 1);
            if (IsOpen(x, y) && Vector3.DistanceSquared(MiddleOf(x + y * Width), point) is var distance && distance < bestDistance)
            {
                (best, bestDistance) = (x + y * Width, distance);
            }
        }

        return best;
    }

    private Vector3 MiddleOf(int place)
    {
        var shift = (_size - 1) / 2f;
        return MiddleOf(place % Width, place / Width) - new Vector3(shift, 0, shift);
    }

    private readonly record struct Visit(int Search, int From, float Length);
}
