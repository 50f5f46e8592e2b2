using System.Collections.Concurrent;
using System.Reflection;
using Pimm.Engine.Ui;

namespace Pimm.Engine;

/// <summary>Keeps a public member out of templates and clones.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class NotAValueAttribute : Attribute;

/// <summary>
/// A value of a component or of an object inside one: a public field, a public property that can be read and set, or
/// a notice. These are what templates set and what clones take over; everything private begins anew.
/// </summary>
public sealed class ValueMember
{
    [OutlivesGame]
    private static readonly ConcurrentDictionary<Type, ValueMember[]> Known = new();

    private readonly FieldInfo? _field;
    private readonly PropertyInfo? _property;

    private ValueMember(MemberInfo member)
    {
        Name = member.Name;
        (_field, _property) = (member as FieldInfo, member as PropertyInfo);
        Type = _field?.FieldType ?? _property!.PropertyType;
        NamesSprite = member.IsDefined(typeof(NamesSpriteAttribute));
        CanSet = _field is { IsInitOnly: false } || _property is { CanWrite: true, SetMethod.IsPublic: true };
    }

    public string Name { get; }

    public Type Type { get; }

    /// <summary>False for notices, to which calls are added.</summary>
    public bool CanSet { get; }

    /// <summary>Is a text that must be the name of a sprite.</summary>
    public bool NamesSprite { get; }

    public bool IsNotice => Type.IsGenericType && Type.GetGenericTypeDefinition() == typeof(Notice<>);

    public static ValueMember[] Of(Type type) => Known.GetOrAdd(type, static type => Find(type));

    /// <summary>The member of a name, whatever the case of its letters.</summary>
    public static ValueMember? Of(Type type, string name) =>
        Array.Find(Of(type), member => member.Name.Equals(name, StringComparison.OrdinalIgnoreCase));

    public object? Get(object owner) => _field is not null ? _field.GetValue(owner) : _property!.GetValue(owner);

    public void Set(object owner, object? value)
    {
        if (_field is not null)
        {
            _field.SetValue(owner, value);
        }
        else
        {
            _property!.SetValue(owner, value);
        }
    }

    /// <summary>For members that are set in every frame.</summary>
    internal Action<T> Setter<T>(object owner) => _property?.SetMethod is { } setter
        ? setter.CreateDelegate<Action<T>>(owner)
        : value => Set(owner, value);

    private static ValueMember[] Find(Type type)
    {
        var members = new List<ValueMember>();
        for (var level = type; level is not null && level != typeof(Component) && level != typeof(object); level = level.BaseType)
        {
            var here = level.GetMembers(BindingFlags.Instance | BindingFlags.Public | BindingFlags.DeclaredOnly)
                .Where(member => member is FieldInfo or PropertyInfo { CanRead: true } && !member.IsDefined(typeof(NotAValueAttribute)))
                .Where(member => member is not PropertyInfo property || property.GetIndexParameters().Length == 0)
                .Select(member => new ValueMember(member))
                .Where(member => member.CanSet || member.IsNotice)
                .Where(member => !members.Exists(known => known.Name == member.Name));

            // Base classes first, in the order in which the code declares them.
            members.InsertRange(0, here.ToArray());
        }

        return [.. members];
    }
}
