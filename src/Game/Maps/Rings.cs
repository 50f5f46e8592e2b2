namespace Pimm.Game.Maps;

/// <summary>The order in which places near a tile are tried.</summary>
internal static class Rings
{
    /// <summary>
    /// The tile itself, then ring by ring what lies around it: in each the rows from the first to the last, in a row from left
    /// to right. Tiles beyond the map come too.
    /// </summary>
    public static IEnumerable<(int X, int Y)> Around(int tx, int ty, int count)
    {
        for (var i = 0; i < count; i++)
        {
            for (var y = ty - i; y <= ty + i; y++)
            {
                // Between its first and last row a ring has two tiles.
                var step = i == 0 || Math.Abs(y - ty) == i ? 1 : 2 * i;
                for (var x = tx - i; x <= tx + i; x += step)
                {
                    yield return (x, y);
                }
            }
        }
    }
}
