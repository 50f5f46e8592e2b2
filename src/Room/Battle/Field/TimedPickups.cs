using Pimm.Room.Framework;
using Pimm.Shared.Protocol;
using static Pimm.Room.Framework.EntityPropDef;

namespace Pimm.Room.Battle.Field;

/// <summary>Things that a tank gets only when it has stood there for a while. Of several the first to come gets it.</summary>
internal sealed class TimedPickups(TankGame game)
{
    /// <summary>Who waits at which thing, in the order in which they came, and since when.</summary>
    private readonly Dictionary<HEntity, List<(HEntity Tank, long Since)>> m_mapSceneWaitOverlap = [];

    public void Forget(HEntity hThing) => m_mapSceneWaitOverlap.Remove(hThing);

    /// <param name="hits">What touches the thing.</param>
    /// <param name="winner">Whoever gets it now is added.</param>
    public void Check(IEntity thing, List<Collider> hits, List<HEntity> winner)
    {
        var handle = thing.getHandle();
        if (!m_mapSceneWaitOverlap.TryGetValue(handle, out var waiting))
        {
            if (hits.Count == 0)
            {
                return;
            }

            m_mapSceneWaitOverlap.Add(handle, waiting = []);
        }

        if (hits.Count == 0)
        {
            m_mapSceneWaitOverlap.Remove(handle);
            waiting.ForEach(wait => notifyPickItemState(wait.Tank, enPickItemState.enPickItemState_Cancel, thing));
            return;
        }

        // Whoever drives off begins anew.
        foreach (var gone in waiting.Where(wait => !hits.Exists(hit => RoomQueries.EntityOf(hit)?.getHandle() == wait.Tank)).ToList())
        {
            waiting.Remove(gone);
            notifyPickItemState(gone.Tank, enPickItemState.enPickItemState_Cancel, thing);
        }

        var now = game.getMillonSecond();
        foreach (var hit in hits)
        {
            if (RoomQueries.EntityOf(hit)?.getHandle() is { } tank && !waiting.Exists(wait => wait.Tank == tank))
            {
                waiting.Add((tank, now));
                notifyPickItemState(tank, enPickItemState.enPickItemState_Begin, thing);
            }
        }

        var done = waiting.FindAll(wait => now - wait.Since > thing.getProperty(PROP_ENTITY_PICK_TIME, 0)
            && hits.Exists(hit => RoomQueries.EntityOf(hit)?.getHandle() == wait.Tank));
        if (done.Count > 0)
        {
            winner.Add(done[0].Tank);
            m_mapSceneWaitOverlap.Remove(handle);
            done.ForEach(wait => notifyPickItemState(wait.Tank, enPickItemState.enPickItemState_End, thing));
        }
    }

    private static void notifyPickItemState(HEntity hTank, enPickItemState state, IEntity thing) => Global.getEntityFromHandle(hTank)?.sendMessage(new SCMessage
    {
        iCmd = GAMECMD.CMD_PICKITEM_STATE,
        scPickitemState = new CMD_PICKITEM_STATE_SC
        {
            iState = state,
            iBaseID = thing.getProperty(PROP_ENTITY_BASEID, 0),
            iBaseIDHandle = Global.HEntityToInt(thing.getHandle()),
            iTimeToPick = thing.getProperty(PROP_ENTITY_PICK_TIME, 0),
        },
    });
}
