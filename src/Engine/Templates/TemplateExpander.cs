using System.Xml;
using System.Xml.Linq;

namespace Pimm.Engine;

/// <summary>Receives what is wrong with a template: the element it concerns and the fault in words.</summary>
public delegate void ReportFault(XObject where, string fault);

/// <summary>
/// Replaces kit elements by what they stand for and merges styles, until only objects and components are left.
/// </summary>
internal sealed class TemplateExpander(TemplateKit kit, ReportFault report)
{
    private const int DeepestKit = 30;

    public XElement Expand(XElement element) => Expand(element, 0)!;

    /// <summary>Copies keep the place where they were written, so that faults can name file and line.</summary>
    private static XElement Renew(XElement original, IEnumerable<XAttribute> attributes)
    {
        var copy = new XElement(original.Name, attributes, TextsIn(original));
        copy.AddAnnotation(Origin.Of(original));
        return copy;
    }

    private static XAttribute Renew(XAttribute original)
    {
        var copy = new XAttribute(original);
        copy.AddAnnotation(Origin.Of(original));
        return copy;
    }

    private static IEnumerable<XText> TextsIn(XElement element) => element.Nodes().OfType<XText>().Where(static text => !string.IsNullOrWhiteSpace(text.Value));

    private XElement? Expand(XElement element, int depth)
    {
        if (element.Attribute("if") is { } condition && condition.Value is "" or "false" or "0")
        {
            return null;
        }

        if (TextsIn(element).FirstOrDefault() is { } text)
        {
            report(element, $"\"{text.Value.Trim()}\" isn't shown: texts stand in attributes");
        }

        var name = element.Name.LocalName;
        if (name != "Object" && !name.Contains('.') && ComponentTypes.Find(name) is null && kit.Element(name) is { } part)
        {
            if (depth > DeepestKit)
            {
                report(element, $"{name} contains itself");
                return null;
            }

            return Expand(Fill(element, part), depth + 1);
        }

        var attributes = element.Attributes().Where(attribute => attribute.Name != "if" && attribute.Name != "style").ToList();
        if (element.Attribute("style") is { } style)
        {
            AddStyle(element, style.Value, attributes);
        }

        var expanded = Renew(element, attributes.Select(Renew));
        foreach (var child in element.Elements())
        {
            if (Expand(child, depth) is { } inner)
            {
                expanded.Add(inner);
            }
        }

        return expanded;
    }

    private void AddStyle(XElement element, string names, List<XAttribute> attributes)
    {
        // Later names win over earlier ones, and what the element says itself wins over all.
        foreach (var name in names.Split(' ', StringSplitOptions.RemoveEmptyEntries).Reverse())
        {
            var next = name;
            for (var i = 0; next is not null && i < DeepestKit; i++)
            {
                if (kit.Style(next) is not { } style)
                {
                    report(element, $"There is no style {next}");
                    break;
                }

                attributes.AddRange(style.Attributes()
                    .Where(attribute => attribute.Name.LocalName is not ("name" or "like"))
                    .Where(attribute => !attributes.Exists(own => own.Name == attribute.Name)));
                next = (string?)style.Attribute("like");
            }
        }
    }

    /// <summary>
    /// The kit element's inside with the parameters put in. Other attributes go to its outermost element, children to its
    /// slot; those inside "Tank.Head" go to the slot "Head" of Tank.
    /// </summary>
    private XElement Fill(XElement use, XElement part)
    {
        var parameters = part.Attributes().ToDictionary(attribute => attribute.Name.LocalName, attribute => use.Attribute(attribute.Name) ?? attribute);
        var inside = part.Elements().FirstOrDefault();
        if (inside is null)
        {
            report(use, $"The kit element {use.Name} is empty");
            return new XElement("Object");
        }

        var slotFound = false;
        var named = use.Elements().Where(child => child.Name.LocalName.StartsWith(use.Name + ".", StringComparison.Ordinal)).ToList();
        var plain = use.Elements().Except(named).ToList();
        var filled = Put(inside);
        foreach (var attribute in use.Attributes().Where(attribute => !parameters.ContainsKey(attribute.Name.LocalName)))
        {
            filled.Attribute(attribute.Name)?.Remove();
            filled.Add(Renew(attribute));
        }

        if (!slotFound)
        {
            filled.Add(plain.Select(Copy));
        }

        named.ForEach(unknown => report(unknown, $"{use.Name} has no such slot"));

        return filled;

        XElement Put(XElement element)
        {
            var copy = Renew(element, element.Attributes().Select(PutInto).OfType<XAttribute>());
            foreach (var child in element.Elements())
            {
                if (child.Name.LocalName == "Slot" && (string?)child.Attribute("name") is { } name)
                {
                    var inner = named.Find(part => part.Name.LocalName.EndsWith("." + name, StringComparison.Ordinal));
                    copy.Add(inner?.Elements().Select(Copy));
                    named.Remove(inner!);
                }
                else if (child.Name.LocalName == "Slot")
                {
                    slotFound = true;
                    copy.Add(plain.Select(Copy));
                }
                else
                {
                    copy.Add(Put(child));
                }
            }

            return copy;
        }

        XAttribute? PutInto(XAttribute attribute)
        {
            var (value, from) = (attribute.Value, attribute);
            if (!value.Contains('{'))
            {
                return Renew(attribute);
            }

            var wasParameterOnly = value.StartsWith('{') && value.IndexOf('}') == value.Length - 1;
            foreach (var (name, given) in parameters)
            {
                if (value.Contains("{" + name + "}", StringComparison.Ordinal))
                {
                    value = value.Replace("{" + name + "}", given.Value, StringComparison.Ordinal);
                    from = given;
                }
            }

            if (value.Contains('{'))
            {
                report(use, $"The kit element {use.Name} has no parameter for {value}");
            }

            // An empty parameter leaves the attribute at its default.
            if (wasParameterOnly && value.Length == 0 && attribute.Name != "if")
            {
                return null;
            }

            // What is wrong with a value is the fault of whoever gave it.
            var filled = new XAttribute(attribute.Name, value);
            filled.AddAnnotation(Origin.Of(from) with { IsOfValue = from != attribute });
            return filled;
        }

        static XElement Copy(XElement element)
        {
            var copy = Renew(element, element.Attributes().Select(Renew));
            copy.Add(element.Elements().Select(Copy));
            return copy;
        }
    }

    /// <summary>Where an element or attribute was written.</summary>
    /// <param name="IsOfValue">Only the attribute's value comes from there; its name stands where its element does.</param>
    internal sealed record Origin(string File, int Line, bool IsOfValue = false)
    {
        public static Origin Of(XObject written)
        {
            if ((written.Annotation<Origin>() ?? (written as XAttribute)?.Parent?.Annotation<Origin>()) is { } known)
            {
                return known;
            }

            var line = written as IXmlLineInfo;
            return new Origin(written.BaseUri, line?.HasLineInfo() == true ? line.LineNumber : 0);
        }
    }
}
