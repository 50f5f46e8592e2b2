using Pimm.Room.Battle.Field;
using Pimm.Room.Framework;
using static Pimm.Room.Framework.EntityPropDef;

namespace Pimm.Room.Battle;

/// <summary>Tells minds of shells that will hit them, and of gas. They look up now and then only.</summary>
internal sealed class DangerSense(TankGame game)
{
    private const int OneIn = 5;
    private const float m_iAIDangeCheckDis = 12;

    /// <summary>A shell that passes by at such a distance is no danger.</summary>
    private const float SafeDistance = 2;

    private static readonly int InTheWay = Layers.Mask(Layers.ColBrick, Layers.ColPlayer);

    public bool isInDanger(HEntity? hEntity)
    {
        if (Global.Chance.Range(0, OneIn) != 0 || Global.getEntityFromHandle(hEntity) is not { } tank || tank.Body() is not { } body || !body.Exists())
        {
            return false;
        }

        foreach (var handle in game.Bullets.m_bulletEntityList)
        {
            if (Global.getEntityFromHandle(handle) is { } bullet && WillHit(bullet, tank, body))
            {
                return true;
            }
        }

        return game.Gas.IsNear(body.Position);
    }

    private bool WillHit(IEntity bullet, IEntity tank, SceneObject target)
    {
        if (bullet.getObjectProperty(PROP_ENTITY_MASTER) is not HEntity master || game.getPKRelation(tank.getHandle(), master) != TankGame.Enemy
            || bullet.Body() is not { } shell || !shell.Exists())
        {
            return false;
        }

        var (ahead, distance) = (shell.Front(), Vector3.Distance(shell.Position, target.Position));
        return distance <= m_iAIDangeCheckDis && Vector3.Distance(shell.Position + ahead * distance, target.Position) <= SafeDistance
            && game.Queries.SweepTest(shell, shell.Position, master, ahead, out var hit, m_iAIDangeCheckDis, InTheWay)
            && (hit.Collider.Object == target || hit.Collider.Object.IsBelow(target));
    }
}
