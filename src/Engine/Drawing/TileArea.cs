namespace Pimm.Engine.Drawing;

/// <summary>
/// Tiles of one kind as a shape with round corners. The tiles count as 1 at their middle and all others as 0; the
/// outline runs where the values between the middles pass a threshold. So paths, shores and foam are one shape with
/// different thresholds: 0.5 is the border of the tiles, less reaches further out.
/// </summary>
/// <param name="contains">Asked for tiles outside of the map too.</param>
public sealed class TileArea(Func<int, int, bool> contains, int columns, int rows)
{
    /// <summary>Cells per side of a tile: enough for a round corner.</summary>
    private const int Cells = 4;

    /// <summary>From 0 outside to 1 inside. Tile middles lie on whole numbers.</summary>
    public float At(Vector2 point)
    {
        var (left, top) = ((int)MathF.Floor(point.X), (int)MathF.Floor(point.Y));
        var (x, y) = (point.X - left, point.Y - top);
        return float.Lerp(
            float.Lerp(Value(left, top), Value(left + 1, top), x),
            float.Lerp(Value(left, top + 1), Value(left + 1, top + 1), x),
            y);

        float Value(int column, int row) => contains(column, row) ? 1 : 0;
    }

    /// <summary>How much of the neighbourhood is inside: for colours that change slowly, like the depth of water.</summary>
    public float Around(Vector2 point, float reach) =>
        (At(point + new Vector2(-reach, -reach)) + At(point + new Vector2(reach, -reach))
            + At(point + new Vector2(-reach, reach)) + At(point + new Vector2(reach, reach))) / 4;

    /// <summary>Whether a tile lies so deep inside that all of it is covered, whatever the threshold.</summary>
    public bool Covers(int column, int row) => !HasNeighbour(column, row, 1, inside: false);

    /// <summary>Covers every place whose value reaches the threshold.</summary>
    /// <param name="place">Where a point of the map (column, row) lies in the mesh.</param>
    /// <param name="color">The colour of a point that belongs to a tile.</param>
    /// <param name="bank">How far the shape keeps from its upper border, where the bank of sunk water shows.</param>
    /// <param name="rim">So many tiles from the border are made of cells. Colours that change further inside need more than one.</param>
    /// <param name="isHidden">Tiles that something else covers, and which are left out.</param>
    public void Build(
        MeshBuilder mesh,
        float threshold,
        Func<Vector2, Vector3> place,
        Func<Vector2, (int Column, int Row), Color> color,
        float bank = 0,
        int rim = 1,
        Func<int, int, bool>? isHidden = null)
    {
        Span<Vector2> outline = stackalloc Vector2[8];
        for (var row = -1; row <= rows; row++)
        {
            for (var column = -1; column <= columns; column++)
            {
                // Tiles deep inside need no cells, those far outside nothing at all.
                var isNear = HasNeighbour(column, row, 1, inside: true) && isHidden?.Invoke(column, row) != true;
                var cells = isNear && HasNeighbour(column, row, rim, inside: false) ? Cells : 1;
                for (var cell = 0; isNear && cell < cells * cells; cell++)
                {
                    var corner = new Vector2(column - 0.5f + cell % cells / (float)cells, row - 0.5f + cell / cells / (float)cells);
                    var count = Outline(corner, 1f / cells, outline);
                    for (var i = 2; i < count; i++)
                    {
                        var (a, b, c) = (outline[0], outline[i - 1], outline[i]);
                        mesh.Ground(place(a), place(b), place(c), color(a, (column, row)), color(b, (column, row)), color(c, (column, row)));
                    }
                }
            }
        }

        // The part of a square cell that is inside.
        int Outline(Vector2 corner, float size, Span<Vector2> points)
        {
            ReadOnlySpan<Vector2> corners = [corner, corner + new Vector2(size, 0), corner + new Vector2(size, size), corner + new Vector2(0, size)];
            var count = 0;
            for (var i = 0; i < 4; i++)
            {
                var (from, to) = (corners[i], corners[(i + 1) % 4]);
                var (here, there) = (Excess(from), Excess(to));
                if (here >= 0)
                {
                    points[count++] = from;
                }

                if (here >= 0 != there >= 0)
                {
                    points[count++] = Vector2.Lerp(from, to, here / (here - there));
                }
            }

            return count;
        }

        float Excess(Vector2 point) => MathF.Min(At(point), bank == 0 ? 1 : At(point - new Vector2(0, bank))) - threshold;
    }

    /// <summary>Whether a tile or one of those around it lies inside, or outside. Building a battle field asks some ten thousand times.</summary>
    private bool HasNeighbour(int column, int row, int reach, bool inside)
    {
        for (var y = row - reach; y <= row + reach; y++)
        {
            for (var x = column - reach; x <= column + reach; x++)
            {
                if (contains(x, y) == inside)
                {
                    return true;
                }
            }
        }

        return false;
    }
}
