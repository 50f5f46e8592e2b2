using Pimm.Engine.Ui;

namespace Pimm.Game.Ui;

/// <summary>Takes a widget from colour to colour, a step with each call. Bound to the tween's end it goes on for ever.</summary>
[Needs(typeof(TweenColor))]
public sealed class TweenColorHelpScript : Component
{
    public Color[] mColor = [];

    private int iCurrentColorIndex;

    public void PlayNextColor()
    {
        if (mColor.Length == 0 || Object.Get<Widget>() is not { } widget)
        {
            return;
        }

        var tween = Object.Get<TweenColor>()!;
        (tween.From, tween.To) = (widget.Color, mColor[iCurrentColorIndex % mColor.Length]);
        tween.Restart();
        iCurrentColorIndex = (iCurrentColorIndex + 1) % mColor.Length;
    }

    protected override void FirstFrame() => PlayNextColor();
}
