using System.Collections.Frozen;
using System.Reflection;
using Pimm.Core.Events;
using Pimm.Game.Config;

namespace Pimm.Game.Screens.Shared;

/// <summary>This method leads to a part of the game, from wherever the player comes.</summary>
[AttributeUsage(AttributeTargets.Method, AllowMultiple = true)]
public sealed class DoorAttribute(enFunctionOpen function) : Attribute
{
    public enFunctionOpen Function { get; } = function;
}

/// <summary>The parts of the game that there are: whatever has a method marked [Door].</summary>
public static class Doors
{
    private static readonly FrozenDictionary<enFunctionOpen, Action<enFunctionOpen>> All = (
        from type in typeof(Doors).Assembly.GetTypes()
        from method in type.GetMethods(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly)
        from door in method.GetCustomAttributes<DoorAttribute>()
        select (door.Function, Open: method.CreateDelegate<Action<enFunctionOpen>>())).ToFrozenDictionary(door => door.Function, door => door.Open);

    private static readonly Static<Listeners<Action>> OnLeaving = new(() => new());

    /// <summary>The player is about to go to another part of the game.</summary>
    public static Listeners<Action> Leaving => OnLeaving.Value;

    public static bool Has(enFunctionOpen function) => All.ContainsKey(function);

    public static void Open(enFunctionOpen function) => All[function](function);
}
