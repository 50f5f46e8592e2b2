using Pimm.Room.Framework;
using static Pimm.Room.Framework.EntityPropDef;

namespace Pimm.Room.Battle;

/// <summary>The four walls of gas that close in on the survivors. They are NPCs that nobody can hurt.</summary>
internal sealed class GasWalls(TankGame game)
{
    /// <summary>The walls by the rows of their NPCs, and the shrinking circle, which is one of its own.</summary>
    public const int Left = 61;

    public const int Bottom = 62;
    public const int Right = 63;
    public const int Top = 64;
    public const int Circle = 67;

    private const float Speed = 32;

    /// <summary>How far a wall moves at a time, and how deep it is.</summary>
    private const float D_GAS_MOVE_DISTANCE = 3;

    private const float Depth = 27;

    /// <summary>How near a tank may come to it.</summary>
    private const float DangerDistance = 6;

    private readonly Dictionary<int, HEntity> m_gasNPCList = [];

    public static bool IsGas(int id) => id is Left or Bottom or Right or Top or Circle;

    public void Add(int id, IEntity wall)
    {
        wall.setProperty(PROP_ENTITY_INVINCIBLE, 1);
        wall.setProperty(PROP_ENTITY_MAXSPEED, Speed);
        m_gasNPCList[id] = wall.getHandle();
    }

    /// <summary>Lets all walls come a step nearer.</summary>
    public void moveGasNPC()
    {
        if (m_gasNPCList.Count < 4)
        {
            return;
        }

        foreach (var (id, handle) in m_gasNPCList)
        {
            if (InwardOf(id) is var inward && inward != Vector3.Zero && Global.getEntityFromHandle(handle) is { } wall && wall.HasBody())
            {
                var target = wall.BodyPosition() + inward * D_GAS_MOVE_DISTANCE;
                game.Forced.moveToTargetPos(handle, target.X, target.Z);
            }
        }
    }

    public bool IsNear(Vector3 place)
    {
        foreach (var (id, handle) in m_gasNPCList)
        {
            // In the middle of the circle it is safe.
            if (id != Circle && Global.getEntityFromHandle(handle) is { } wall
                && Vector3.Distance(wall.BodyPosition() + InwardOf(id) * Depth, place) < DangerDistance)
            {
                return true;
            }
        }

        return false;
    }

    private static Vector3 InwardOf(int id) => id switch
    {
        Left => Vector3.UnitX,
        Bottom => Vector3.UnitZ,
        Right => -Vector3.UnitX,
        Top => -Vector3.UnitZ,
        _ => Vector3.Zero,
    };
}
