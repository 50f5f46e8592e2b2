using Pimm.Game.Maps;

namespace Pimm.Game.Base;

/// <summary>What stands on no tile: creatures and bubbles, each by its own number.</summary>
public sealed partial class FreeLayer : TileMapEdit
{
    public OrderedDictionary<int, ActorAI> m_Bubbles { get; } = [];

    public OrderedDictionary<int, ActorAI> m_Pimms { get; } = [];

    /// <summary>The creature or bubble under the player's finger.</summary>
    [NotAValue]
    public ActorAI? CurActor { get; set; }

    public void AddBubble(ActorAI bubble) => m_Bubbles[bubble.UID] = bubble;

    public void RemoveBubble(ActorAI bubble) => m_Bubbles.Remove(bubble.UID);

    public void AddPimm(ActorAI creature) => m_Pimms[creature.UID] = creature;

    public void RemovePimm(ActorAI creature) => m_Pimms.Remove(creature.UID);

    /// <summary>Forgets all that lives here, and takes it off the map.</summary>
    public void Clear()
    {
        foreach (var actor in m_Bubbles.Values.Concat(m_Pimms.Values).Where(static actor => actor.Exists()).ToArray())
        {
            actor.Object.DestroyNow();
        }

        m_Bubbles.Clear();
        m_Pimms.Clear();
        CurActor = null;
    }

    /// <summary>Makes the model of an element, without a tile of its own.</summary>
    public override SceneObject? CreateBlockAt(int x, int y, int blockID, int layer = BlockLayer)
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
}
