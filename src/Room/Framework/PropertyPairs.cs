namespace Pimm.Room.Framework;

/// <summary>Cells that add to properties: their names in the table EntityProperty and values in turn, with '#' between them.</summary>
internal static class PropertyPairs
{
    /// <summary>Adds a cell's values to an entity. Names that no table knows add nothing.</summary>
    /// <param name="change">What becomes of each value first.</param>
    public static void Add(IEntity entity, string cell, Func<int, int>? change = null)
    {
        if (cell.Length == 0 || Entity.EntityProperties is not { } properties)
        {
            return;
        }

        foreach (var pair in Cells.List(cell).Chunk(2))
        {
            if (pair is [var name, var text])
            {
                // Bonuses are whole numbers, whatever the property: what stands behind the point is cut.
                var value = Cells.Int(text, (int)Cells.Float(text));
                entity.changeProperty(properties.getPropKey(name, -1), change?.Invoke(value) ?? value);
            }
        }
    }
}
