using Pimm.Engine.Ui;

namespace Pimm.Game.Ui;

/// <summary>
/// Shows a box larger in windows that are taller than wide, as far as there is room for it. Everything is small there,
/// because screens keep their width.
/// </summary>
public sealed class GrowsInTallWindows : Component
{
    /// <summary>The part of the window's width that a box may take.</summary>
    private const float MostOfWidth = 0.94f;

    // A window half as wide as it is high shows things half as large.
    private static float Wanted => Interface.Height / 1136;

    protected override void EachFrame()
    {
        // In a row or a column it would cover its neighbours.
        if (Object.Parent.IfExists()?.Get<Sequence>() is null && Object.Get<Widget>() is { Width: > 0 and var width })
        {
            Object.LocalScale = new Vector3(Math.Max(1, Math.Min(Wanted, MostOfWidth * Interface.Width / width)));
        }
    }
}
