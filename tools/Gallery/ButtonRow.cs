using System.Xml.Linq;
using Pimm.Engine.Ui;

namespace Pimm.Gallery;

/// <summary>The buttons of an entry, at the lower edge; many of them in two rows.</summary>
internal static class ButtonRow
{
    private const int LongestRow = 10;

    public static void Add(IEnumerable<(string Text, Action Press)> buttons)
    {
        var actions = buttons.ToList();
        if (actions.Count == 0)
        {
            return;
        }

        var root = new SceneObject("Buttons") { Layer = Layers.UI };
        root.Add<UIRoot>().SortingOrder = int.MaxValue;
        var isOneRow = actions.Count <= LongestRow;
        var rows = actions.Chunk(isOneRow ? LongestRow : (actions.Count + 1) / 2).Select(row => new XElement(
            "Row",
            new XAttribute("gap", 8),
            row.Select(action => new XElement(
                "Button",
                new XAttribute("image", "button_navy"),
                new XAttribute("height", isOneRow ? 48 : 38),
                new XAttribute("padding", "20 0"),
                new XElement("Label", new XAttribute("text", action.Text), new XAttribute("size", 18))))));
        var column = new XElement("Column", new XAttribute("bottom", isOneRow ? 12 : 6), new XAttribute("gap", 4), rows);
        var made = Template.Read("Buttons", column, Templates.Kit, (_, fault) => Log.Error(fault)).Create(root);
        foreach (var (button, action) in made.GetAllBelow<Button>().Zip(actions))
        {
            button.Click.Add(_ => action.Press());
        }
    }
}
