namespace Pimm.Game.Base;

public static class QueueHelp
{
    /// <summary>Places in rows around a centre, along x and then z, the last one first. A short last row is centred too.</summary>
    public static Vector3[] CalculateArrangementPos(Vector3 center, int iCount, float fDistance)
    {
        var places = new Vector3[iCount];
        var columns = (int)MathF.Ceiling(MathF.Sqrt(iCount));
        for (var i = 0; i < iCount; i++)
        {
            var (row, column) = (i / columns, i % columns);
            var inRow = Math.Min(columns, iCount - row * columns);
            var rows = (iCount + columns - 1) / columns;
            places[iCount - 1 - i] = center + new Vector3(column - (inRow - 1) / 2f, 0, row - (rows - 1) / 2f) * fDistance;
        }

        return places;
    }
}
