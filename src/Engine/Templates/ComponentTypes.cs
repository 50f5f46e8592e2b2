using System.Reflection;

namespace Pimm.Engine;

/// <summary>The component classes that templates can name.</summary>
public static class ComponentTypes
{
    [OutlivesGame]
    private static readonly Dictionary<string, Type> ByName = [];

    [OutlivesGame]
    private static readonly HashSet<Assembly> Read = [];

    static ComponentTypes() => Add(typeof(ComponentTypes).Assembly);

    /// <summary>Makes the components of an assembly known. Two classes of one name would be a riddle in a template, so they are refused.</summary>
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
                if (type.IsSubclassOf(typeof(Component)) && !ByName.TryAdd(type.Name, type))
                {
                    throw new InvalidOperationException($"{type} and {ByName[type.Name]} have the same name");
                }
            }
        }
    }

    public static Type? Find(string name)
    {
        lock (ByName)
        {
            return ByName.GetValueOrDefault(name);
        }
    }
}
