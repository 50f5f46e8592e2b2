using System.Collections;
using System.Reflection;

namespace Pimm.Engine;

/// <summary>One object of a template, ready to be made.</summary>
internal sealed class TemplateNode
{
    public string Name = "";
    public bool Active = true;
    public bool Keep;
    public int? Layer;
    public string Tag = "";
    public Vector3 Position;
    public Quaternion Rotation = Quaternion.Identity;
    public Vector3 Scale = Vector3.One;
    public readonly List<TemplateComponent> Components = [];
    public readonly List<TemplateNode> Children = [];
    public TemplateNode? Parent;

    /// <summary>Place among all objects of the template, in the order in which they are written.</summary>
    public int Number;

    public bool IsInside(TemplateNode other)
    {
        var at = this;
        while (at is not null && at != other)
        {
            at = at.Parent;
        }

        return at is not null;
    }

    /// <summary>This one and all below it.</summary>
    public IEnumerable<TemplateNode> All => Children.SelectMany(static child => child.All).Prepend(this);

    /// <summary>The member that an attribute of this name sets, and the class that has it: a component, or the object itself.</summary>
    public (Type Owner, ValueMember? Member) Member(string attribute)
    {
        var own = attribute switch
        {
            "at" => nameof(SceneObject.LocalPosition),
            "angles" => nameof(SceneObject.LocalAngles),
            "scale" => nameof(SceneObject.LocalScale),
            "active" => nameof(SceneObject.Active),
            _ => null,
        };
        if (own is not null)
        {
            return (typeof(SceneObject), ValueMember.Of(typeof(SceneObject), own));
        }

        var component = Components.Find(component => ValueMember.Of(component.Type, attribute) is not null);
        return component is null ? (typeof(SceneObject), null) : (component.Type, ValueMember.Of(component.Type, attribute));
    }
}

internal sealed class TemplateComponent(Type type)
{
    public readonly Type Type = type;
    public readonly List<(ValueMember Member, TemplateValue Value)> Values = [];
    public bool Enabled = true;

    /// <summary>Nobody wrote it: another component needs it. Written later, it is meant.</summary>
    public bool CameAlong;

    /// <summary>Place among all components of the template.</summary>
    public int Number;

    /// <summary>Values are set in the order in which the class declares them, however they are written: the alpha after the colour.</summary>
    public void SortValues()
    {
        var members = ValueMember.Of(Type);
        var sorted = Values.OrderBy(value => Array.IndexOf(members, value.Member)).ToArray();
        Values.Clear();
        Values.AddRange(sorted);
    }
}

/// <summary>A value that a template sets. Most are constants; the rest is made for each copy.</summary>
internal abstract class TemplateValue
{
    public abstract object? Make(TemplateBuild build);

    public sealed class Constant(object? value) : TemplateValue
    {
        public object? Value => value;

        public override object? Make(TemplateBuild build) => value;
    }

    /// <summary>Each copy gets a list of its own, as its code may change it.</summary>
    public sealed class OwnList(IList list) : TemplateValue
    {
        public override object? Make(TemplateBuild build) => Activator.CreateInstance(list.GetType(), list);
    }

    public sealed class ObjectReference(TemplateNode node) : TemplateValue
    {
        public override object Make(TemplateBuild build) => build.Objects[node.Number];
    }

    public sealed class ComponentReference(TemplateComponent component) : TemplateValue
    {
        public override object Make(TemplateBuild build) => build.Components[component.Number];
    }

    public sealed class Items(Type listType, Type itemType, List<TemplateValue> items) : TemplateValue
    {
        public void Add(TemplateValue item) => items.Add(item);

        public override object Make(TemplateBuild build)
        {
            var array = Array.CreateInstance(itemType, items.Count);
            for (var i = 0; i < items.Count; i++)
            {
                array.SetValue(items[i].Make(build), i);
            }

            return listType.IsArray ? array : Activator.CreateInstance(listType, array)!;
        }
    }

    public sealed class Part(Type type, List<(ValueMember Member, TemplateValue Value)> values) : TemplateValue
    {
        public override object Make(TemplateBuild build)
        {
            var part = Activator.CreateInstance(type)!;
            Template.SetValues(part, values, build);
            return part;
        }
    }

    public sealed class Call(TemplateComponent target, MethodInfo operation, List<TemplateValue> arguments) : TemplateValue
    {
        public override object Make(TemplateBuild build) => new OperationCall(
            build.Components[target.Number],
            operation,
            [.. arguments.Select(argument => argument.Make(build))]);
    }
}

/// <summary>What has been made so far of one copy of a template.</summary>
internal sealed class TemplateBuild(int objects, int components)
{
    public readonly SceneObject[] Objects = new SceneObject[objects];
    public readonly Component[] Components = new Component[components];
}
