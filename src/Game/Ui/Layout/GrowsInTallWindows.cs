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

    /// <summary>How much larger a box is shown in this window.</summary>
    public static float ScaleOf(Widget box) =>
        Math.Max(Math.Min(Interface.Height / ZqUITools.Instance.aspectWidth, MostOfWidth * Interface.Width / Math.Max(box.Width, 1)), 1);

    protected override void EachFrame()
    {
        // In a row or a column it would cover its neighbours.
        if (Object.Parent.IfExists()?.Get<Sequence>() is null && Object.Get<Widget>() is { } box)
        {
            Object.LocalScale = new Vector3(ScaleOf(box));
        }
    }
}
