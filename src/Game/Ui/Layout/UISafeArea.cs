using Pimm.Engine.Ui;

namespace Pimm.Game.Ui;

/// <summary>On very long screens it moves the edges of its widget inwards: at their ends such screens have notches and round corners.</summary>
public sealed class UISafeArea : Component
{
    private const float LongestUsual = 2.164f;

    protected override void FirstFrame()
    {
        float width = Screen.Width, height = Screen.Height;
        var ratio = Math.Max(width, height) / Math.Min(width, height);
        if (ratio <= LongestUsual || Object.Get<Widget>() is not { } widget)
        {
            return;
        }

        // Counted inwards, so both are positive.
        if (width > height)
        {
            (widget.Left, widget.Right) = (Moved(widget.Left, 90), Moved(widget.Right, 60));
        }
        else
        {
            (widget.Top, widget.Bottom) = (Moved(widget.Top, 90), Moved(widget.Bottom, 60));
        }

        Edge? Moved(Edge? edge, float units) => edge is { } held ? held with { Units = units / ratio } : null;
    }
}
