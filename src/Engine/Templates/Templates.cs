using System.Xml.Linq;

namespace Pimm.Engine;

/// <summary>Templates by name.</summary>
public static class Templates
{
    private static readonly Static<Lazy<TemplateKit>> OpenKit = new(() => new(() => new TemplateKit(ReadKitElement)));

    /// <summary>Styles and kit elements of the open bundles.</summary>
    public static TemplateKit Kit => OpenKit.Value.Value;

    /// <summary>Makes a copy of a template; null when there is no such template.</summary>
    public static SceneObject? Create(string name, SceneObject? parent = null) => Assets.Get<Template>(name)?.Create(parent);

    /// <summary>A broken element is missing from the templates that use it; the rest of them is there.</summary>
    private static XElement? ReadKitElement(string name)
    {
        try
        {
            return Assets.Data(Template.Folder, name) is { } data ? Template.Parse(name, data) : null;
        }
        catch (InvalidDataException exception)
        {
            Log.Error(exception.Message);
            return null;
        }
    }
}
