using System.Globalization;
using System.Xml.Linq;
using Pimm.Engine.Drawing;

namespace Pimm.Engine;

/// <summary>A tree of objects with their components, written in XML: a screen, a cell, a model, an effect, a scene.</summary>
public sealed class Template : Asset, IPackedAsset<Template>
{
    private readonly TemplateNode? _root;
    private readonly int _objects;
    private readonly int _components;

    private Template(string name, XElement root, TemplateKit kit, ReportFault report)
    {
        Name = name;
        var reader = new TemplateReader(kit, report);
        _root = reader.Read(new TemplateExpander(kit, report).Expand(root));
        (_objects, _components) = (reader.Objects, reader.Components);
    }

    public static string Folder => "templates";

    static Template IPackedAsset<Template>.Read(string name, ReadOnlyMemory<byte> data) => Read(
        name,
        Used(Parse(name, data), Templates.Kit),
        Templates.Kit,
        (where, fault) => Log.Error($"{Place(where)}: {fault}"));

    /// <summary>The file of a kit element, asked for as a template, stands for the element with its defaults.</summary>
    private static XElement Used(XElement root, TemplateKit kit) =>
        kit.Element(root.Name.LocalName) is { } element && XNode.DeepEquals(root, element) ? new XElement(root.Name) : root;

    /// <summary>Reads a template and reports everything that is wrong with it.</summary>
    public static Template Read(string name, XElement root, TemplateKit kit, ReportFault report) => new(name, root, kit, report);

    /// <summary>The XML of a template file. Throws <see cref="InvalidDataException"/> with file and line.</summary>
    public static XElement Parse(string name, ReadOnlyMemory<byte> data) => XmlText.Parse(name + ".xml", data);

    /// <summary>File and line of an element or attribute, also where kit elements have taken it elsewhere.</summary>
    public static string Place(XObject written)
    {
        var origin = TemplateExpander.Origin.Of(written);
        return string.Create(CultureInfo.InvariantCulture, $"{origin.File}:{origin.Line}");
    }

    /// <summary>What its models look like before anything moves: for pictures of a template that nobody makes.</summary>
    public IEnumerable<(Mesh Mesh, Matrix4x4 Place)> FindMeshes()
    {
        return _root is null ? [] : Find(_root, Matrix4x4.Identity);

        static IEnumerable<(Mesh Mesh, Matrix4x4 Place)> Find(TemplateNode node, Matrix4x4 around)
        {
            if (!node.Active)
            {
                return [];
            }

            var place = Matrix4x4.CreateScale(node.Scale) * Matrix4x4.CreateFromQuaternion(node.Rotation) * Matrix4x4.CreateTranslation(node.Position) * around;
            return node.Components.Where(static component => component.Type == typeof(Model))
                .SelectMany(static model => model.Values)
                .Select(static value => (value.Value as TemplateValue.Constant)?.Value).OfType<Mesh>()
                .Select(mesh => (mesh, place))
                .Concat(node.Children.SelectMany(child => Find(child, place)));
        }
    }

    /// <summary>The large pictures that it shows.</summary>
    public IEnumerable<Texture> FindTextures() => (_root?.All ?? [])
        .SelectMany(static node => node.Components)
        .SelectMany(static component => component.Values)
        .Select(static value => (value.Value as TemplateValue.Constant)?.Value).OfType<Texture>();

    /// <summary>Makes a copy below a parent, or at the root of the current scene.</summary>
    public SceneObject Create(SceneObject? parent = null)
    {
        var made = Build(parent?.Layer ?? Layers.Default);
        World.Place(made, parent);
        return made;
    }

    /// <summary>Makes a copy that is in no scene yet.</summary>
    internal SceneObject Build(int layer)
    {
        if (_root is null)
        {
            return new SceneObject(Name, detached: true);
        }

        // Objects and components first, so that values can refer to any of them.
        var build = new TemplateBuild(_objects, _components);
        var made = MakeObject(_root, build, layer);
        SetValues(_root, build);
        return made;
    }

    private static SceneObject MakeObject(TemplateNode node, TemplateBuild build, int layer)
    {
        var made = new SceneObject(node.Name, detached: true)
        {
            Active = node.Active,
            Keep = node.Keep,
            Layer = node.Layer ?? layer,
            Tag = node.Tag,
            LocalPosition = node.Position,
            LocalRotation = node.Rotation,
            LocalScale = node.Scale,
        };
        build.Objects[node.Number] = made;
        foreach (var component in node.Components)
        {
            var part = (Component)Activator.CreateInstance(component.Type)!;
            build.Components[component.Number] = part;
            made.Attach(part);
            part.Enabled = component.Enabled;
        }

        foreach (var child in node.Children)
        {
            MakeObject(child, build, made.Layer).SetParentOnly(made);
        }

        return made;
    }

    private static void SetValues(TemplateNode node, TemplateBuild build)
    {
        foreach (var component in node.Components)
        {
            SetValues(build.Components[component.Number], component.Values, build);
        }

        foreach (var child in node.Children)
        {
            SetValues(child, build);
        }
    }

    /// <summary>Sets the values of a component, or of an object inside one.</summary>
    internal static void SetValues(object part, List<(ValueMember Member, TemplateValue Value)> values, TemplateBuild build)
    {
        foreach (var (member, value) in values)
        {
            if (member.IsNotice)
            {
                ((ITemplateNotice)member.Get(part)!).Add((OperationCall)value.Make(build)!);
            }
            else
            {
                member.Set(part, value.Make(build));
            }
        }
    }
}
