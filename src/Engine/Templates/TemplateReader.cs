using System.Collections;
using System.Globalization;
using System.Reflection;
using System.Xml.Linq;
using Pimm.Engine.Drawing;
using Pimm.Engine.Text;
using Pimm.Engine.Ui;

namespace Pimm.Engine;

/// <summary>
/// Turns an expanded template into objects that can be made, and finds what is wrong with it on the way: unknown
/// elements, members, operations, assets. The packer's check and the running game use the same code.
/// </summary>
internal sealed class TemplateReader(TemplateKit kit, ReportFault report)
{
    private readonly List<TemplateNode> _nodes = [];
    private readonly List<TemplateComponent> _components = [];

    /// <summary>References and calls are read last, when every object is known.</summary>
    private readonly List<Action> _later = [];

    /// <summary>How high the object being read lies above its template's origin.</summary>
    private float _height;

    public int Objects => _nodes.Count;

    public int Components => _components.Count;

    public TemplateNode? Read(XElement root)
    {
        // A kit element may be a mere part of models, such as a roof; shown alone, it is a model itself.
        var node = ReadObject(ShapeReader.IsShape(root) ? new XElement("Object", root) : root, null);
        _later.ForEach(static read => read());
        _components.ForEach(static component => component.SortValues());
        return node;
    }

    private TemplateNode? ReadObject(XElement element, Scope? scope)
    {
        var elementName = element.Name.LocalName;
        var node = new TemplateNode { Name = elementName, Number = _nodes.Count };
        _nodes.Add(node);
        if (elementName != "Object")
        {
            if (ComponentTypes.Find(elementName) is not { } type)
            {
                report(element, ComponentTypes.Riddle(elementName) ?? $"There is no component or kit element {elementName}");
                return null;
            }

            AddComponent(node, type);
        }

        // The script's own element still belongs to the scope around it.
        var inner = scope;
        if (element.Attribute("script") is { } script)
        {
            if (ComponentTypes.Find(script.Value) is { } type)
            {
                inner = new Scope(AddComponent(node, type), scope);
            }
            else
            {
                report(element, ComponentTypes.Riddle(script.Value) ?? $"There is no script {script.Value}");
            }
        }

        // Shapes are no objects: together they are the mesh of the model around them.
        var shapes = element.Elements().Where(ShapeReader.IsShape).ToArray();
        var model = shapes.Length == 0 ? null
            : node.Components.Find(component => component.Type.IsAssignableTo(typeof(IHasMesh))) ?? AddComponent(node, typeof(Model));
        foreach (var attribute in element.Attributes())
        {
            ReadObjectAttribute(attribute, node, inner, scope);
        }

        _height += node.Position.Y;
        if (model is not null)
        {
            var mesh = new ShapeReader(kit, report).Read(node.Name, shapes, _height);
            model.Values.Add((ValueMember.Of(model.Type, nameof(IHasMesh.Mesh))!, new TemplateValue.Constant(mesh)));
        }

        foreach (var child in element.Elements().Except(shapes))
        {
            ReadInner(child, node, inner);
        }

        _height -= node.Position.Y;
        return node;
    }

    private void ReadInner(XElement element, TemplateNode node, Scope? scope)
    {
        var name = element.Name.LocalName;
        var type = ComponentTypes.Find(name);
        if (type is null && name.Split('.') is [var owner, var memberName])
        {
            ReadLongValue(element, node, owner, memberName, scope);
        }
        else if (type is not null && !type.IsDefined(typeof(ElementAttribute), inherit: true))
        {
            var component = node.Components.Find(component => component.CameAlong && component.Type == type) ?? AddComponent(node, type);
            component.CameAlong = false;
            foreach (var attribute in element.Attributes())
            {
                if (attribute.Name == "bind")
                {
                    Bind(attribute, attribute.Value, node, component, scope);
                }
                else if (attribute.Name == "enabled")
                {
                    component.Enabled = Parse(attribute, attribute.Value, typeof(bool)) is true;
                }
                else
                {
                    ReadMember(attribute, component, scope, node);
                }
            }

            if (component.Values.Find(value => value.Member.Type == typeof(ClipSet)).Value is TemplateValue.Constant { Value: ClipSet clips })
            {
                _later.Add(() => CheckBones(element, node, clips));
            }

            foreach (var child in element.Elements())
            {
                if (child.Name.LocalName.Contains('.'))
                {
                    ReadInner(child, node, scope);
                }
                else
                {
                    report(child, $"{child.Name} can't stand inside {name}, which is no object of its own");
                }
            }
        }
        else if (ReadObject(element, scope) is { } child)
        {
            child.Parent = node;
            node.Children.Add(child);
        }
    }

    /// <summary>Clips that name a bone which the model lacks would do half of their work.</summary>
    private void CheckBones(XElement element, TemplateNode node, ClipSet clips)
    {
        foreach (var (clip, bone) in clips.FindMissing([.. node.All.Select(below => below.Name)]))
        {
            report(element, $"{node.Name} has no bone {bone} for the clip {clip}");
        }
    }

    private void ReadObjectAttribute(XAttribute attribute, TemplateNode node, Scope? scope, Scope? outside)
    {
        var value = attribute.Value;
        switch (attribute.Name.LocalName)
        {
            case "name":
                node.Name = value;
                break;
            case "active":
                node.Active = Parse(attribute, value, typeof(bool)) is true;
                break;
            case "keep":
                node.Keep = Parse(attribute, value, typeof(bool)) is true;
                break;
            case "tag":
                node.Tag = value;
                break;
            case "layer" when Layers.Find(value) is { } named:
                node.Layer = named;
                break;
            case "layer" when int.TryParse(value, CultureInfo.InvariantCulture, out var layer) && layer is >= 0 and < 32:
                node.Layer = layer;
                break;
            case "layer":
                report(attribute, $"There is no layer {value}");
                break;
            case "at":
                node.Position = Parse(attribute, value, typeof(Vector3)) as Vector3? ?? default;
                break;
            case "angles":
                node.Rotation = Angles3.ToRotation(Parse(attribute, value, typeof(Vector3)) as Vector3? ?? default);
                break;
            case "scale":
                node.Scale = Parse(attribute, value, typeof(Vector3)) as Vector3? ?? Vector3.One;
                break;
            case "bind":
                Bind(attribute, value, node, null, outside);
                break;
            case "script":
                break;
            default:
                // Attributes that are not the object's own go to the first of its components that has such a member.
                if (node.Components.Find(component => ValueMember.Of(component.Type, attribute.Name.LocalName) is not null) is { } owner)
                {
                    ReadMember(attribute, owner, scope, node);
                }
                else if (ValueMember.Of(typeof(HitArea), attribute.Name.LocalName) is { IsNotice: true })
                {
                    // click="..." makes anything touchable.
                    var area = AddComponent(node, typeof(HitArea));
                    area.CameAlong = true;
                    ReadMember(attribute, area, scope, node);
                }
                else
                {
                    report(NameOf(attribute), $"{attribute.Parent!.Name} has no {attribute.Name}");
                }

                break;
        }
    }

    private TemplateComponent AddComponent(TemplateNode node, Type type)
    {
        var component = new TemplateComponent(type) { Number = _components.Count };
        _components.Add(component);
        node.Components.Add(component);
        if (ComponentInfo.Of(type).Needs is { } needed && !node.Components.Exists(other => needed.IsAssignableFrom(other.Type)))
        {
            AddComponent(node, needed).CameAlong = true;
        }

        return component;
    }

    private void ReadMember(XAttribute attribute, TemplateComponent component, Scope? scope, TemplateNode node)
    {
        if (ValueMember.Of(component.Type, attribute.Name.LocalName) is not { } member)
        {
            report(NameOf(attribute), $"{component.Type.Name} has no {attribute.Name}");
            return;
        }

        // text="#1938" names a text of the language tables, which belongs into TextId.
        var text = attribute.Value;
        if (text is ['#', _, ..] && ValueMember.Of(component.Type, member.Name + "Id") is { } numbered
            && int.TryParse(text.AsSpan(1), CultureInfo.InvariantCulture, out var id))
        {
            (member, text) = (numbered, text[1..]);
            if (Texts.Source is { } texts && texts(id) is null)
            {
                report(attribute, $"There is no text {id}");
            }
        }
        else if (member.NamesSprite && text.Length > 0 && !Sprites.Exists(text))
        {
            report(attribute, $"There is no sprite {text}");
        }

        if (ReadValue(attribute, text, member.Type, scope, node, value => component.Values.Add((member, value))) is { } value)
        {
            component.Values.Add((member, value));
        }
    }

    /// <summary>Reads a value now, or hands it over later if it refers to other objects of the template.</summary>
    private TemplateValue? ReadValue(
        XObject where, string text, Type type, Scope? scope, TemplateNode node, Action<TemplateValue> late)
    {
        if (type.IsGenericType && type.GetGenericTypeDefinition() == typeof(Notice<>))
        {
            _later.Add(() => Add(ReadCall(where, text, scope, node)));
            return null;
        }

        if (typeof(EngineObject).IsAssignableFrom(type))
        {
            _later.Add(() => Add(FindReference(where, text, type, node)));
            return null;
        }

        var value = Parse(where, text, type);
        return value is IList { IsFixedSize: false } list ? new TemplateValue.OwnList(list) : new TemplateValue.Constant(value);

        void Add(TemplateValue? value)
        {
            if (value is not null)
            {
                late(value);
            }
        }
    }

    /// <summary>Values too long for an attribute: an element "Component.Member" with one element for each entry.</summary>
    private void ReadLongValue(XElement element, TemplateNode node, string owner, string memberName, Scope? scope)
    {
        var component = node.Components.Find(component => component.Type.Name == owner);
        var member = component is null ? null : ValueMember.Of(component.Type, memberName);
        if (component is null || member is null)
        {
            report(element, component is null ? $"There is no {owner} around this" : $"{owner} has no {memberName}");
            return;
        }

        if (ItemType(member.Type) is { } itemType)
        {
            var items = element.Elements().Select(item => (TemplateValue)ReadPart(item, itemType, node, scope)).ToList();
            component.Values.Add((member, new TemplateValue.Items(member.Type, itemType, items)));
        }
        else
        {
            component.Values.Add((member, ReadPart(element, member.Type, node, scope)));
        }
    }

    private TemplateValue.Part ReadPart(XElement element, Type type, TemplateNode node, Scope? scope)
    {
        if (type == typeof(MotionTrack))
        {
            return ReadTrack(element, node);
        }

        var values = new List<(ValueMember Member, TemplateValue Value)>();
        foreach (var attribute in element.Attributes())
        {
            if (ValueMember.Of(type, attribute.Name.LocalName) is not { } member)
            {
                report(NameOf(attribute), $"{type.Name} has no {attribute.Name}");
            }
            else if (ReadValue(attribute, attribute.Value, member.Type, scope, node, value => values.Add((member, value))) is { } value)
            {
                values.Add((member, value));
            }
        }

        foreach (var group in element.Elements().GroupBy(child => child.Name.LocalName))
        {
            // The entries of a list are written one by one: Cue for Cues.
            if ((ValueMember.Of(type, group.Key) ?? ValueMember.Of(type, group.Key + "s")) is not { } member)
            {
                report(group.First(), $"{type.Name} has no {group.Key}");
            }
            else if (ItemType(member.Type) is { } itemType)
            {
                var items = group.Select(child => (TemplateValue)ReadPart(child, itemType, node, scope)).ToList();
                values.Add((member, new TemplateValue.Items(member.Type, itemType, items)));
            }
            else
            {
                values.Add((member, ReadPart(group.First(), member.Type, node, scope)));
            }
        }

        return new TemplateValue.Part(type, values);
    }

    /// <summary>Values over time are written like values, with keys in their place: at="0: 0 -40, 0.3: 0 0 out".</summary>
    private TemplateValue.Part ReadTrack(XElement element, TemplateNode self)
    {
        var values = new List<(ValueMember Member, TemplateValue Value)>();
        _later.Add(() =>
        {
            if (FindNode(element, (string?)element.Attribute("of") ?? "self", self) is not { } target)
            {
                return;
            }

            var keyed = new TemplateValue.Items(typeof(List<MotionValue>), typeof(MotionValue), []);
            values.Add((ValueMember.Of(typeof(MotionTrack), nameof(MotionTrack.Of))!, new TemplateValue.ObjectReference(target)));
            values.Add((ValueMember.Of(typeof(MotionTrack), nameof(MotionTrack.Values))!, keyed));
            foreach (var attribute in element.Attributes().Where(attribute => attribute.Name != "of"))
            {
                var name = attribute.Name.LocalName;
                var (owner, member) = target.Member(name);
                if (member is null || !Keys.CanHold(member.Type))
                {
                    report(NameOf(attribute), member is null ? $"{target.Name} has no {name}" : $"{name} can't have keys");
                }
                else if (Parse(attribute, attribute.Value, typeof(Keys<>).MakeGenericType(member.Type)) is Keys keys)
                {
                    keyed.Add(new TemplateValue.Constant(new MotionValue(owner, member, keys)));
                }
            }
        });
        return new TemplateValue.Part(typeof(MotionTrack), values);
    }

    /// <summary>Puts an object or one of its components into a field of the nearest script that has it; into lists one after the other.</summary>
    private void Bind(XObject where, string names, TemplateNode node, TemplateComponent? component, Scope? scope)
    {
        foreach (var name in names.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            _later.Add(() => BindNow(name));
        }

        void BindNow(string name)
        {
            var script = scope;
            while (script is not null && ValueMember.Of(script.Script.Type, name) is null)
            {
                script = script.Outer;
            }

            if (script is null)
            {
                report(where, scope is null ? $"There is no script around this to take {name}" : $"{scope.Script.Type.Name} has no field {name}");
                return;
            }

            var member = ValueMember.Of(script.Script.Type, name)!;
            var itemType = ItemType(member.Type);
            if (Reference(node, component, itemType ?? member.Type) is not { } reference)
            {
                report(where, $"{name} wants a {(itemType ?? member.Type).Name}, which this is not");
            }
            else if (itemType is null)
            {
                script.Script.Values.Add((member, reference));
            }
            else if (script.Script.Values.Find(known => known.Member.Name == member.Name).Value is TemplateValue.Items items)
            {
                items.Add(reference);
            }
            else
            {
                script.Script.Values.Add((member, new TemplateValue.Items(member.Type, itemType, [reference])));
            }
        }
    }

    private TemplateNode? FindNode(XObject where, string name, TemplateNode self)
    {
        if (name == "self")
        {
            return self;
        }

        // The nearest counts: what a kit element names inside itself is its own, however often it is used.
        for (var around = self; around is not null; around = around.Parent)
        {
            var found = _nodes.FindAll(node => node.Name == name && node.IsInside(around));
            if (found.Count > 1)
            {
                report(where, $"Several objects here are named {name}");
                return null;
            }

            if (found.Count == 1)
            {
                return found[0];
            }
        }

        report(where, $"There is no object named {name} here");
        return null;
    }

    private TemplateValue? FindReference(XObject where, string name, Type type, TemplateNode self)
    {
        if (FindNode(where, name, self) is not { } node)
        {
            return null;
        }

        var reference = Reference(node, null, type);
        if (reference is null)
        {
            report(where, $"{name} has no {type.Name}");
        }

        return reference;
    }

    private static TemplateValue? Reference(TemplateNode node, TemplateComponent? component, Type type)
    {
        if (type == typeof(SceneObject))
        {
            return new TemplateValue.ObjectReference(node);
        }

        component ??= node.Components.Find(component => type.IsAssignableFrom(component.Type));
        return component is not null && type.IsAssignableFrom(component.Type) ? new TemplateValue.ComponentReference(component) : null;
    }

    /// <summary>"OnTab(2)" on the nearest script that has such an operation.</summary>
    private TemplateValue? ReadCall(XObject where, string text, Scope? scope, TemplateNode self)
    {
        var open = text.IndexOf('(');
        var name = (open < 0 ? text : text[..open]).Trim();
        var words = open < 0 ? [] : text[(open + 1)..].TrimEnd().TrimEnd(')')
            .Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries);
        for (var script = scope; script is not null; script = script.Outer)
        {
            if (Operations.Find(script.Script.Type, name, words.Length) is not { } operation)
            {
                continue;
            }

            var arguments = new List<TemplateValue>();
            foreach (var (word, parameter) in words.Zip(operation.GetParameters()))
            {
                if (ReadArgument(where, word, parameter, self) is not { } argument)
                {
                    return null;
                }

                arguments.Add(argument);
            }

            return new TemplateValue.Call(script.Script, operation, arguments);
        }

        report(where, scope is null
            ? $"There is no script around this for {text}"
            : $"{scope.Script.Type.Name} has no operation {name} with {words.Length} arguments");
        return null;
    }

    private TemplateValue? ReadArgument(XObject where, string word, ParameterInfo parameter, TemplateNode self)
    {
        var type = parameter.ParameterType;
        if (typeof(EngineObject).IsAssignableFrom(type))
        {
            return FindReference(where, word, type, self);
        }

        if (type == typeof(object))
        {
            type = int.TryParse(word, CultureInfo.InvariantCulture, out _) ? typeof(int) : typeof(string);
        }

        return new TemplateValue.Constant(Parse(where, word.Trim('\''), type));
    }

    private object? Parse(XObject where, string text, Type type)
    {
        var value = TemplateText.Parse(text, type, kit.Colors, out var fault);
        if (fault is not null)
        {
            report(where, fault);
        }

        return value;
    }

    /// <summary>What to blame when there is no such attribute, whoever gave its value.</summary>
    private static XObject NameOf(XAttribute attribute) =>
        attribute.Annotation<TemplateExpander.Origin>() is { IsOfValue: true } ? attribute.Parent! : attribute;

    private static Type? ItemType(Type type)
    {
        if (type.IsArray)
        {
            return type.GetElementType();
        }

        return typeof(IList).IsAssignableFrom(type) && type.IsGenericType ? type.GetGenericArguments()[0] : null;
    }

    /// <summary>A script and what lies around it.</summary>
    private sealed record Scope(TemplateComponent Script, Scope? Outer);
}
