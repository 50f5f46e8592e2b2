using System.Text;
using Pimm.Engine.Ui;

namespace Pimm.Engine.Tests.Ui;

/// <summary>A test with a root of the interface in a window of 1136 x 640, where a unit is a pixel.</summary>
public abstract class InterfaceTest : HostTest
{
    protected InterfaceTest()
    {
        Root = new SceneObject("UIRootCache") { Layer = Layers.UI };
        Root.Add<UIRoot>();
    }

    protected SceneObject Root { get; }

    /// <summary>Makes a screen from the text of its template.</summary>
    protected SceneObject Open(string template)
    {
        var root = Template.Parse("test", Encoding.UTF8.GetBytes(template));
        return Template.Read("test", root, new TemplateKit(_ => null), (where, fault) => Faults.Add($"{Template.Place(where)}: {fault}")).Create(Root);
    }

    /// <summary>The rectangle of a widget in units from the middle of the window: left, bottom, width, height.</summary>
    protected (float Left, float Bottom, float Width, float Height) Area(string name)
    {
        var widget = World.Find(name)!.Get<Widget>()!;
        var low = Interface.ToScreen(widget.Object.ToWorld(new Vector3(widget.Corner, 0))) - new Vector2(Screen.Width, Screen.Height) / 2;
        return (Round(low.X), Round(low.Y), Round(widget.Width), Round(widget.Height));

        static float Round(float number) => MathF.Round(number * 10) / 10;
    }
}
