using System.Collections.Concurrent;
using System.Reflection;

namespace Pimm.Engine;

/// <summary>Operations of components that are called by name: from templates, motion cues and messages.</summary>
public static class Operations
{
    [OutlivesGame]
    private static readonly ConcurrentDictionary<(Type Type, string Name, int Arguments), MethodInfo?> Known = new();

    /// <summary>The operation with this name that takes so many arguments; null when there is none.</summary>
    public static MethodInfo? Find(Type type, string name, int arguments) => Known.GetOrAdd((type, name, arguments), static key =>
    {
        const BindingFlags Any = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
        for (var level = key.Type; level is not null && level != typeof(object); level = level.BaseType)
        {
            var found = level.GetMethods(Any).Where(method => method.Name == key.Name && !method.IsSpecialName)
                .FirstOrDefault(method => method.GetParameters().Length == key.Arguments);
            if (found is not null)
            {
                return found;
            }
        }

        return null;
    });

    /// <summary>Calls an operation with the argument, or without if it takes none. A missing operation is no error.</summary>
    internal static void Send(Component target, string name, object? argument)
    {
        if (Find(target.GetType(), name, 1) is { } withArgument && Fits(argument, withArgument.GetParameters()[0].ParameterType))
        {
            Invoke(target, withArgument, [argument]);
        }
        else if (Find(target.GetType(), name, 0) is { } plain)
        {
            Invoke(target, plain, []);
        }
    }

    internal static void Invoke(Component target, MethodInfo operation, object?[] arguments)
    {
        try
        {
            operation.Invoke(target, BindingFlags.DoNotWrapExceptions, null, arguments, null);
        }
        catch (Exception exception)
        {
            Log.Error($"{operation.Name} of {target} failed", exception);
        }
    }

    private static bool Fits(object? argument, Type type) =>
        argument is null ? !type.IsValueType || Nullable.GetUnderlyingType(type) is not null : type.IsInstanceOfType(argument);
}

/// <summary>A call that a template binds to a notice: "OnTab(2)" on a certain component.</summary>
public sealed class OperationCall(Component target, MethodInfo operation, object?[] arguments)
{
    /// <summary>Calls nothing once the target has gone. It does call a component that is hidden or switched off.</summary>
    public void Invoke()
    {
        if (target.Exists())
        {
            Operations.Invoke(target, operation, arguments);
        }
    }

    public override string ToString() => $"{operation.Name}({string.Join(", ", arguments)}) of {target}";

    /// <summary>The same call for a copy of the target and of the objects among the arguments.</summary>
    internal OperationCall For(Func<object?, object?> copyOf) =>
        new((Component)copyOf(target)!, operation, Array.ConvertAll(arguments, argument => copyOf(argument)));
}
