using System.Globalization;
using System.Xml.Linq;

namespace Pimm.Engine.Drawing;

/// <summary>Reads the shapes that stand inside an object of a template and makes one mesh of them.</summary>
internal sealed class ShapeReader(TemplateKit kit, ReportFault report)
{
    public static bool IsShape(XElement element) => Shape.Find(element.Name.LocalName) is not null;

    /// <param name="height">How high the object lies above the ground.</param>
    public Mesh Read(string name, IReadOnlyCollection<XElement> elements, float height)
    {
        var text = string.Create(CultureInfo.InvariantCulture, $"{height} {string.Concat(elements)}");
        if (!kit.Meshes.TryGetValue(text, out var known))
        {
            Shape[] shapes = [.. elements.Select(ReadShape).OfType<Shape>()];

            // A picture that wants the plainer one makes it rather than wait for another thread that does so.
            known = kit.Meshes.GetOrAdd(
                text, Build(name, shapes, height, new Lazy<Mesh>(() => Build(name, shapes, height), LazyThreadSafetyMode.PublicationOnly)));
        }

        return known;
    }

    /// <param name="plain">Makes a plainer one; null for the plainer one itself.</param>
    private static Mesh Build(string name, Shape[] shapes, float height, Lazy<Mesh>? plain = null)
    {
        var mesh = new MeshBuilder { Height = height, IsPlain = plain is null };
        var random = new Random(1);
        foreach (var shape in shapes)
        {
            shape.Build(mesh, new Paint(Color.White, random));
        }

        return mesh.Build(name, plain);
    }

    private Shape? ReadShape(XElement element)
    {
        if (Shape.Find(element.Name.LocalName) is not { } type)
        {
            report(element, $"There is no shape {element.Name}; objects can't stand inside shapes");
            return null;
        }

        var shape = (Shape)Activator.CreateInstance(type)!;
        foreach (var attribute in element.Attributes())
        {
            if (ValueMember.Of(type, attribute.Name.LocalName) is not { } member)
            {
                report(element, $"{type.Name} has no {attribute.Name}");
                continue;
            }

            var value = TemplateText.Parse(attribute.Value, member.Type, kit.Colors, out var fault);
            if (fault is not null)
            {
                report(element, fault);
            }
            else
            {
                member.Set(shape, value);
            }
        }

        foreach (var inner in element.Elements())
        {
            if (shape is not Group group)
            {
                report(inner, $"Nothing can stand inside {type.Name}");
            }
            else if (ReadShape(inner) is { } part)
            {
                group.Shapes.Add(part);
            }
        }

        return shape;
    }
}
