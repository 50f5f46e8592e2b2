using Pimm.Engine.Ui;

namespace Pimm.Game.Ui;

/// <summary>Gives a widget its colour in every frame, so that an animation of something else can drive it.</summary>
public sealed class ZqWidgetColorScript : Component
{
    public Widget? mwidget;
    public Color mColor;

    /// <summary>For the end of an animation.</summary>
    public void CloseEvent() => Object.Destroy();

    protected override void EachFrame()
    {
        mwidget = mwidget.Exists() ? mwidget : Object.Get<Widget>();
        mwidget.IfExists()?.Color = mColor;
    }
}
