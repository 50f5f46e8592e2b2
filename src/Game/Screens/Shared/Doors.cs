using System.Collections.Frozen;
using System.Reflection;
using Pimm.Core.Events;
using Pimm.Game.Languages;
using Pimm.Game.Player;

namespace Pimm.Game.Screens.Shared;

/// <summary>This method leads to a part of the game, from wherever the player comes.</summary>
[AttributeUsage(AttributeTargets.Method, AllowMultiple = true)]
public sealed class DoorAttribute(enFunctionOpen function) : Attribute
{
    public enFunctionOpen Function { get; } = function;

    /// <summary>There is nothing behind it yet: the method only says so.</summary>
    public bool IsClosed { get; set; }
}

/// <summary>The parts of the game that there are: whatever has a method marked [Door].</summary>
public static class Doors
{
    private static readonly FrozenDictionary<enFunctionOpen, (Action<enFunctionOpen> Open, bool IsClosed)> All = (
        from type in typeof(Doors).Assembly.GetTypes()
        from method in type.GetMethods(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly)
        from door in method.GetCustomAttributes<DoorAttribute>()
        select (door.Function, Door: (method.CreateDelegate<Action<enFunctionOpen>>(), door.IsClosed)))
        .ToFrozenDictionary(door => door.Function, door => door.Door);

    private static readonly Static<Listeners<Action>> OnLeaving = new(() => new());

    /// <summary>The player is about to go to another part of the game.</summary>
    public static Listeners<Action> Leaving => OnLeaving.Value;

    public static bool Has(enFunctionOpen function) => All.ContainsKey(function);

    /// <summary>Is it only there to say that there is nothing behind it yet?</summary>
    public static bool IsClosed(enFunctionOpen function) => All[function].IsClosed;

    public static void Open(enFunctionOpen function) => All[function].Open(function);

    /// <summary>Opens a part of the game over what the player sees now, or says what is still missing.</summary>
    public static void Ask(enFunctionOpen function)
    {
        if (!CoinInfoPanel.isFuncitonOpen((int)function, isTips: true))
        {
            return;
        }

        if (Has(function))
        {
            Open(function);
        }
        else
        {
            TellClosed(CoinInfoPanel.NameOf((int)function));
        }
    }

    /// <summary>Says that a place isn't there yet.</summary>
    public static void TellClosed(string place) => Feedback.Warn(place.Length > 0
        ? LocManager.GetInstance().Format(enLanguage.KEY_DOOR_CLOSED, place)
        : LocManager.GetInstance().GetText(enLanguage.KEY_FUNC_NOOPEN) ?? "");
}
