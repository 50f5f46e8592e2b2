using Pimm.Shared.Tables;

namespace Pimm.Shared.Rules;

/// <summary>
/// The battle fields that players draw, tile after tile. 0 is lawn, all else stands in the table <see cref="FieldItem"/>. The homes of
/// both sides lie along the first and the last row.
/// </summary>
public static class FieldRules
{
    /// <summary>Fields are as wide as long.</summary>
    public const int Size = 18;

    public const int TileCount = Size * Size;

    /// <summary>The tile on the other half that gets the same, so that no side has it better.</summary>
    public static int Opposite(int tile) => TileCount - 1 - tile;

    /// <summary>Can somebody with such a home have this field, and can both sides fight on it?</summary>
    /// <param name="saved">The player's last field. What lies there may stay, even if the table allows fewer by now.</param>
    public static bool IsAllowed(int[] field, int home, IReadOnlyDictionary<int, FieldItem> pieces, int[] saved) =>
        field.Length == TileCount
        && field.Where(piece => piece != 0).CountBy(piece => piece).All(
            drawn => pieces.TryGetValue(drawn.Key, out var piece)
                && drawn.Value <= Math.Max(piece.mHome <= home ? piece.mMost : 0, saved.AsSpan().Count(drawn.Key)))
        && Enumerable.Range(0, TileCount / 2).All(tile => field[tile] == field[Opposite(tile)])
        && HasWay(field, pieces);

    /// <summary>Do tanks get from one home to the other?</summary>
    public static bool HasWay(int[] field, IReadOnlyDictionary<int, FieldItem> pieces)
    {
        var seen = new bool[TileCount];
        var reached = new Stack<int>();
        for (var column = 0; column < Size; column++)
        {
            Reach(column, 0);
        }

        while (reached.TryPop(out var tile))
        {
            var (row, column) = Math.DivRem(tile, Size);
            if (row == Size - 1)
            {
                return true;
            }

            Reach(column - 1, row);
            Reach(column + 1, row);
            Reach(column, row - 1);
            Reach(column, row + 1);
        }

        return false;

        void Reach(int column, int row)
        {
            var tile = row * Size + column;
            if (column is >= 0 and < Size && row >= 0 && !seen[tile] && (field[tile] == 0 || pieces.GetValueOrDefault(field[tile])?.mIsOpen == 1))
            {
                seen[tile] = true;
                reached.Push(tile);
            }
        }
    }
}
