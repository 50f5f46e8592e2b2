using System.Xml.Linq;
using Pimm.Engine;
using Pimm.Engine.Ui;

namespace Pimm.Gallery;

/// <summary>The buttons of an entry, at the lower edge.</summary>
internal static class ButtonRow
{
    public static void Add(IEnumerable<(string Text, Action Press)> buttons)
    {
        var actions = buttons.ToList();
        if (actions.Count == 0)
        {
            return;
        }

        var root = new SceneObject("Buttons") { Layer = Layers.UI };
        root.Add<UIRoot>().SortingOrder = int.MaxValue;
        var row = new XElement(
            "Row",
            new XAttribute("bottom", 12),
            new XAttribute("gap", 8),
            actions.Select(action => new XElement(
                "Button",
                new XAttribute("image", "button_navy"),
                new XAttribute("height", 48),
                new XAttribute("padding", "20 0"),
                new XElement("Label", new XAttribute("text", action.Text), new XAttribute("size", 18)))));
        var made = Template.Read("Buttons", row, Templates.Kit, (_, fault) => Log.Error(fault)).Create(root);
        foreach (var (button, action) in made.GetAllBelow<Button>().Zip(actions))
        {
            button.Click.Add(_ => action.Press());
        }
    }
}
