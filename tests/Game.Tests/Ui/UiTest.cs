using System.Text;
using Pimm.Engine.Input;
using Pimm.Engine.Ui;

namespace Pimm.Game.Tests.Ui;

/// <summary>A test with screens in a window of 1136 x 640, where a unit is a pixel.</summary>
public abstract class UiTest : GameTest
{
    protected UiTest()
    {
        GameCode.NameComponents();
        ComponentTypes.Add(GetType().Assembly);
        Root = new SceneObject("UIRootCache") { Layer = Layers.UI };
        Root.Add<UIRoot>();
    }

    protected SceneObject Root { get; }

    /// <summary>Makes a screen from the text of its template.</summary>
    protected SceneObject Show(string template) => Read(template).Create(Root);

    protected Template Read(string template) => Template.Read(
        "test",
        Template.Parse("test", Encoding.UTF8.GetBytes(template)),
        new TemplateKit(_ => null),
        (where, fault) => Faults.Add($"{Template.Place(where)}: {fault}"));

    /// <summary>Touches an object for some frames and lets go.</summary>
    protected void Touch(SceneObject item, int frames = 1)
    {
        var point = Interface.ToScreen(item.Position);
        Devices.Press(point);
        Host.Frames(frames);
        Devices.Release(point);
        Host.Frame();
    }
}
