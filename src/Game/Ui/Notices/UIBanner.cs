using Pimm.Engine.Ui;

namespace Pimm.Game.Ui;

/// <summary>A text that passes across the screen once.</summary>
public sealed class UIBanner : Component
{
    private const float DesignWidth = 1136;

    public Label? mContent;

    /// <summary>Units a second.</summary>
    public float mSpeed = 40;

    private Vector3? _start;

    [NotAValue]
    public bool mIsShow { get; private set; }

    /// <param name="back">Told when the text has passed.</param>
    public void SetDisplay(string strContent, Action? back)
    {
        Object.Active = true;
        if (!mContent.Exists())
        {
            return;
        }

        mContent.Text = strContent;
        mIsShow = true;

        // Each text begins where the template has it, not where the last one ended.
        var start = _start ??= mContent.Object.LocalPosition;
        var way = mContent.Width + (Object.Get<Widget>()?.Width ?? DesignWidth);
        var flight = mContent.Object.Ensure<TweenPosition>();
        (flight.From, flight.To, flight.Duration) = (start, new Vector3(-way, 0, 0), way / mSpeed);
        flight.Finished.Set(_ =>
        {
            mIsShow = false;
            back?.Invoke();
        });
        flight.Restart();
    }
}
