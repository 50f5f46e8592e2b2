using System.Collections.Concurrent;
using System.Xml.Linq;
using Pimm.Engine.Drawing;

namespace Pimm.Engine;

/// <summary>
/// What all templates share: named colours, named styles and kit elements. They live in the template folder "kit":
/// "kit/styles" holds colours and styles, every other file there is one element that templates use by its name.
/// Several threads may read templates with it.
/// </summary>
public sealed class TemplateKit
{
    public const string StylesName = "kit/styles";

    private readonly Func<string, XElement?> _read;
    private readonly Dictionary<string, Color> _colors = new(StringComparer.OrdinalIgnoreCase);
    private readonly Dictionary<string, XElement> _styles = new(StringComparer.Ordinal);
    private readonly ConcurrentDictionary<string, XElement?> _elements = new(StringComparer.Ordinal);

    /// <param name="read">Gives the root element of a template file, or null when there is none.</param>
    public TemplateKit(Func<string, XElement?> read)
    {
        _read = read;
        foreach (var entry in read(StylesName)?.Elements() ?? [])
        {
            var name = (string?)entry.Attribute("name") ?? "";
            if (entry.Name.LocalName == "Color" && Color.TryParse((string?)entry.Attribute("value"), out var color))
            {
                _colors[name] = color;
            }
            else if (entry.Name.LocalName == "Style")
            {
                _styles[name] = entry;
            }
        }
    }

    public IReadOnlyDictionary<string, Color> Colors => _colors;

    /// <summary>What shapes have become, by their text: a tank that ten scenes use is one mesh.</summary>
    internal ConcurrentDictionary<string, Mesh> Meshes { get; } = [];

    public XElement? Style(string name) => _styles.GetValueOrDefault(name);

    /// <summary>The kit element of a name: its parameters as attributes, one element inside.</summary>
    public XElement? Element(string name) => _elements.GetOrAdd(name, static (name, read) => read("kit/" + name), _read);
}
