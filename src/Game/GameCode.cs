using Pimm.Game.Battle;
using System.Reflection;
using Pimm.Core;
using Pimm.Game.Player;
using Pimm.Game.Screens.Hall;
using Pimm.Game.Startup;
using Pimm.Room;

namespace Pimm.Game;

/// <summary>All that a running game consists of.</summary>
public static class GameCode
{
    public static IReadOnlyList<Assembly> Assemblies { get; } =
        [typeof(Host).Assembly, typeof(Coroutiner).Assembly, typeof(RoomCode).Assembly, typeof(Launch).Assembly];

    /// <summary>Lets templates and behaviours name the game's components.</summary>
    public static void NameComponents()
    {
        foreach (var assembly in Assemblies)
        {
            ComponentTypes.Add(assembly);
        }

        RoomCode.NameComponents();
        Feedback.Outcomes = new Outcomes();
        TableOwners.Next = static () => BattleEntry.GetInstance();
    }
}
