using System.Reflection;

namespace Pimm.Engine;

/// <summary>
/// The component classes that templates and behaviours can name. Where two share a name, one says as much of the namespace
/// as tells them apart: "Room.Skills.SkillFactory".
/// </summary>
public static class ComponentTypes
{
    [OutlivesGame]
    private static readonly Dictionary<string, List<Type>> ByName = [];

    [OutlivesGame]
    private static readonly HashSet<Assembly> Read = [];

    static ComponentTypes() => Add(typeof(ComponentTypes).Assembly);

    /// <summary>Makes the components of an assembly known.</summary>
    public static void Add(Assembly assembly)
    {
        lock (ByName)
        {
            if (!Read.Add(assembly))
            {
                return;
            }

            foreach (var type in assembly.GetTypes().Where(type => type is { IsAbstract: false, ContainsGenericParameters: false }))
            {
                if (type.IsSubclassOf(typeof(Component)) && !ByName.TryAdd(type.Name, [type]))
                {
                    ByName[type.Name].Add(type);
                }
            }
        }
    }

    /// <summary>The one class of this name; null when there is none, or more than one.</summary>
    public static Type? Find(string name) => Named(name) is [var only] ? only : null;

    /// <summary>What to tell somebody whose name found no class, when it means more than one.</summary>
    public static string? Riddle(string name) =>
        Named(name) is [_, _, ..] several ? $"{name} can be {string.Join(" or ", several.Select(FullName))}: say more of its namespace" : null;

    private static List<Type> Named(string name)
    {
        lock (ByName)
        {
            var dot = name.LastIndexOf('.');
            return !ByName.TryGetValue(name[(dot + 1)..], out var found) ? []
                : dot < 0 ? found
                : found.FindAll(type => $".{FullName(type)}".EndsWith("." + name, StringComparison.Ordinal));
        }
    }

    private static string FullName(Type type) => type.FullName!.Replace('+', '.');
}
