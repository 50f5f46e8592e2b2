using System.Collections.Concurrent;
using System.Reflection;

namespace Pimm.Engine;

/// <summary>What the engine knows about a class of components, looked up once.</summary>
internal sealed class ComponentInfo
{
    [OutlivesGame]
    private static readonly ConcurrentDictionary<Type, ComponentInfo> Known = new();

    private ComponentInfo(Type type)
    {
        Type = type;
        Order = type.GetCustomAttribute<OrderAttribute>()?.Order ?? 0;
        Needs = type.GetCustomAttribute<NeedsAttribute>()?.Component;
        HasFirstFrame = Overrides(nameof(Component.FirstFrame));
        Hooks[HookKinds.Frame] = Overrides(nameof(Component.EachFrame));
        Hooks[HookKinds.Step] = Overrides(nameof(Component.EachStep));
        Hooks[HookKinds.Animate] = Overrides(nameof(Component.Animate));
        Hooks[HookKinds.End] = Overrides(nameof(Component.FrameEnd));
    }

    public Type Type { get; }

    public int Order { get; }

    /// <summary>The component that it doesn't work without.</summary>
    public Type? Needs { get; }

    public bool HasFirstFrame { get; }

    /// <summary>Which of the hooks of every frame the class overrides: the others are never called.</summary>
    public bool[] Hooks { get; } = new bool[HookKinds.Count];

    public static ComponentInfo Of(Type type) => Known.GetOrAdd(type, static type => new ComponentInfo(type));

    private bool Overrides(string hook)
    {
        const BindingFlags Hooks = BindingFlags.Instance | BindingFlags.NonPublic | BindingFlags.Public;
        return Type.GetMethod(hook, Hooks, Type.EmptyTypes)?.DeclaringType != typeof(Component);
    }
}
