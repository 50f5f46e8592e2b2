using Pimm.Engine.Ui;

namespace Pimm.Game.Ui;

/// <summary>Holds the content of a list in the middle of its view while it is shorter than that.</summary>
public abstract class ScrollCentering : Component
{
    /// <summary>How long the content is.</summary>
    public float ItemWidth;

    /// <summary>How long the view was when the content was placed last.</summary>
    public float mPanelHeight { get; private set; }

    /// <summary>How far from the view's edge the content begins.</summary>
    public float mTopLocalPositionY { get; private set; }

    private protected abstract float LengthOf(Widget view);

    private protected abstract void Place(Widget content, float start);

    public void ScrollToTop()
    {
        if (Object.GetAbove<ScrollView>() is { } view && Object.Get<Widget>() is { } content)
        {
            mPanelHeight = LengthOf(view);
            mTopLocalPositionY = Math.Max((mPanelHeight - ItemWidth) / 2, 0);
            Place(content, mTopLocalPositionY);
        }
    }

    protected override void FirstFrame() => ScrollToTop();

    protected override void EachFrame()
    {
        if (Object.GetAbove<ScrollView>() is { } view && MathF.Abs(LengthOf(view) - mPanelHeight) > 1)
        {
            ScrollToTop();
        }
    }
}

/// <summary>For lists that scroll up and down.</summary>
public sealed class UIScrollToTop : ScrollCentering
{
    private protected override float LengthOf(Widget view) => view.Height;

    private protected override void Place(Widget content, float start) => content.Top = start;
}

/// <summary>For lists that scroll to the left and right.</summary>
public sealed class UIScrollToLeft : ScrollCentering
{
    private protected override float LengthOf(Widget view) => view.Width;

    private protected override void Place(Widget content, float start) => content.Left = start;
}
