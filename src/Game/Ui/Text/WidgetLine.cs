using Pimm.Engine.Ui;

namespace Pimm.Game.Ui;

/// <summary>A line of a rich text. Sizes are whole units.</summary>
internal sealed class WidgetLine
{
    private readonly List<Widget> _widgets = [];

    public IReadOnlyList<Widget> Widgets => _widgets;

    public int Width { get; private set; }

    public int Height { get; private set; }

    public static int WidthOf(Widget widget) => (int)MathF.Ceiling(widget.Width);

    public static int HeightOf(Widget widget) => (int)MathF.Ceiling(widget.Height);

    public void Add(Widget widget)
    {
        _widgets.Add(widget);
        Width += WidthOf(widget);
        Height = Math.Max(Height, HeightOf(widget));
    }
}
