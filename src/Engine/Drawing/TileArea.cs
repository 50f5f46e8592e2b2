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

    /// <summary>Of a colour. Nobody sees a smaller difference.</summary>
    private const float Shade = 0.008f;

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

    /// <summary>Whether all of a square is covered. Its side is a tile or a part of one, and its corners lie on cells.</summary>
    public bool Covers(Vector2 corner, float size, float threshold, float bank = 0)
    {
        // Between the middles of tiles, values change evenly along each axis.
        for (var i = 0; i < 9; i++)
        {
            if (Excess(corner + new Vector2(i % 3, i / 3) * (size / 2), threshold, bank) < 0)
            {
                return false;
            }
        }

        return true;
    }

    /// <summary>Covers every place whose value reaches the threshold.</summary>
    /// <param name="place">Where a point of the map (column, row) lies in the mesh.</param>
    /// <param name="color">The colour of a point that belongs to a tile.</param>
    /// <param name="bank">How far the shape keeps from its upper border, where the bank of sunk water shows.</param>
    /// <param name="rim">How many tiles from the border are made of cells. Colours that change further inside need more than one.</param>
    /// <param name="isHidden">Whether something else covers a square, given by its corner and size. It is left out.</param>
    public void Build(
        MeshBuilder mesh,
        float threshold,
        Func<Vector2, Vector3> place,
        Func<Vector2, (int Column, int Row), Color> color,
        float bank = 0,
        int rim = 1,
        Func<Vector2, float, bool>? isHidden = null)
    {
        var outline = new Vector2[8];
        for (var row = -1; row <= rows; row++)
        {
            for (var column = -1; column <= columns; column++)
            {
                // Those far outside have nothing at all.
                if (HasNeighbour(column, row, 1, inside: true))
                {
                    Add(new Vector2(column - 0.5f, row - 0.5f), 1, (column, row));
                }
            }
        }

        // Few large squares take less time to draw than many small ones.
        void Add(Vector2 corner, float size, (int Column, int Row) tile)
        {
            if (isHidden?.Invoke(corner, size) == true)
            {
                return;
            }

            if (size > 1f / Cells && !IsEven(corner, size, tile))
            {
                var half = size / 2;
                Add(corner, half, tile);
                Add(corner + new Vector2(half, 0), half, tile);
                Add(corner + new Vector2(0, half), half, tile);
                Add(corner + new Vector2(half), half, tile);
                return;
            }

            var count = Outline(corner, size, outline);
            for (var i = 2; i < count; i++)
            {
                var (a, b, c) = (outline[0], outline[i - 1], outline[i]);
                mesh.Ground(place(a), place(b), place(c), color(a, tile), color(b, tile), color(c, tile));
            }
        }

        // Whether two triangles show the same as many.
        bool IsEven(Vector2 corner, float size, (int Column, int Row) tile)
        {
            if (!HasNeighbour(tile.Column, tile.Row, rim, inside: false))
            {
                return true;
            }

            if (!Covers(corner, size, threshold, bank))
            {
                return false;
            }

            var (a, b, c) = (ColorAt(0, 0), ColorAt(1, 0), ColorAt(0, 1));
            for (var i = 0; i < 9; i++)
            {
                var (x, y) = (i % 3 / 2f, i / 3 / 2f);
                if (Vector3.Distance(ColorAt(x, y), a + (b - a) * x + (c - a) * y) > Shade)
                {
                    return false;
                }
            }

            return true;

            Vector3 ColorAt(float x, float y)
            {
                var found = color(corner + new Vector2(x, y) * size, tile);
                return new Vector3(found.R, found.G, found.B);
            }
        }

        // The part of a square that is inside.
        int Outline(Vector2 corner, float size, Span<Vector2> points)
        {
            ReadOnlySpan<Vector2> corners = [corner, corner + new Vector2(size, 0), corner + new Vector2(size, size), corner + new Vector2(0, size)];
            var count = 0;
            for (var i = 0; i < 4; i++)
            {
                var (from, to) = (corners[i], corners[(i + 1) % 4]);
                var (here, there) = (Excess(from, threshold, bank), Excess(to, threshold, bank));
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
    }

    private float Excess(Vector2 point, float threshold, float bank) => MathF.Min(At(point), bank == 0 ? 1 : At(point - new Vector2(0, bank))) - threshold;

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
