namespace Pimm.Engine.Ui;

/// <summary>The point of a widget that stands where its object is, and from which it grows.</summary>
public enum Pivot
{
    Center,
    TopLeft,
    Top,
    TopRight,
    Left,
    Right,
    BottomLeft,
    Bottom,
    BottomRight,
}

internal static class Pivots
{
    /// <summary>The place within a widget, from 0 to 1 from the lower left.</summary>
    public static Vector2 Place(this Pivot pivot) => new(
        pivot switch
        {
            Pivot.TopLeft or Pivot.Left or Pivot.BottomLeft => 0,
            Pivot.TopRight or Pivot.Right or Pivot.BottomRight => 1,
            _ => 0.5f,
        },
        pivot switch
        {
            Pivot.BottomLeft or Pivot.Bottom or Pivot.BottomRight => 0,
            Pivot.TopLeft or Pivot.Top or Pivot.TopRight => 1,
            _ => 0.5f,
        });
}
