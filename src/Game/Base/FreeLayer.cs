using Pimm.Core;
using Pimm.Game.Maps;

namespace Pimm.Game.Base;

/// <summary>What stands on no tile: creatures and bubbles, each by its own number.</summary>
public sealed partial class FreeLayer : TileMapEdit
{
    public OrderedDictionary<int, ActorAI> m_Bubbles { get; } = [];

    public OrderedDictionary<int, ActorAI> m_Pimms { get; } = [];

    public void AddBubble(ActorAI bubble) => m_Bubbles[bubble.UID] = bubble;

    public void RemoveBubble(ActorAI bubble) => Forget(m_Bubbles, bubble);

    public void AddPimm(ActorAI creature) => m_Pimms[creature.UID] = creature;

    /// <summary>Something has gone from the map.</summary>
    public void Remove(ActorAI actor)
    {
        InterruptAction(actor, remove: true);
        foreach (var sleepers in m_sleepInfo.Values)
        {
            sleepers.Remove(actor);
        }

        Forget(m_Bubbles, actor);
        Forget(m_Pimms, actor);
    }

    /// <summary>Takes off the map all that lives here, and forgets it.</summary>
    public void Clear()
    {
        KeepWork();
        _player = Preferences.GetString(LocalConstKey.UserUUID);
        (CurActor, _touched, m_bDrag) = (null, null, false);
        m_sleepInfo.Clear();
        m_buildInfo.Clear();
        m_buildProgress.Clear();
        m_collectInfo.Clear();
        foreach (var actor in Object.GetAllBelow<ActorAI>(hidden: true))
        {
            actor.Object.DestroyNow();
        }

        m_Bubbles.Clear();
        m_Pimms.Clear();
        _unknown = new();
    }

    /// <summary>Makes the model of an element, without a tile of its own.</summary>
    public override SceneObject? CreateBlockAt(int x, int y, int blockID, int layer = KnownNumbers.BlockLayer)
    {
        if (createBlock(blockID) is not { } block)
        {
            return null;
        }

        block.SetParent(Object, keepWorld: false);
        block.LocalPosition = getTilePos(x, y);
        return block;
    }

    public override SceneObject? InitEditPlane(OrientedBlock block) => AddPlane("xuanzhong_1", block);

    private static void Forget(OrderedDictionary<int, ActorAI> actors, ActorAI actor)
    {
        if (actors.TryGetValue(actor.UID, out var known) && known == actor)
        {
            actors.Remove(actor.UID);
        }
    }
}
