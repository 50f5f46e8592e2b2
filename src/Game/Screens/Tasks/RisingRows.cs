using Pimm.Engine.Ui;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Tasks;

/// <summary>Rows that come in one after the other when a list is shown for the first time.</summary>
internal static class RisingRows
{
    public static void FadeIn(ZqBaseCellScript row)
    {
        var fade = row.Object.Ensure<TweenAlpha>();

        // What was taken stays pale.
        var alpha = (row as UIDayTaskItemScript)?.mBg.IfExists()?.Alpha ?? 1;
        (fade.From, fade.To, fade.Duration, fade.Delay) = (0, alpha, 0.2f, 0.1f + 0.05f * row.mRow);
        fade.Restart();
    }
}
