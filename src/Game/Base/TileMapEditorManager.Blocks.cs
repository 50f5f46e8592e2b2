using Pimm.Core.Events;
using Pimm.Game.Maps;

namespace Pimm.Game.Base;

/// <summary>All placed blocks, and those at which creatures find something to do.</summary>
public sealed partial class TileMapEditorManager
{
    public OrderedDictionary<SceneObject, OrientedBlock> AllBlocks { get; } = [];

    public OrderedDictionary<SceneObject, OrientedBlock> m_CollectableBlocks { get; } = [];

    public OrderedDictionary<SceneObject, OrientedBlock> m_ToBuildBlocks { get; } = [];

    public OrderedDictionary<SceneObject, OrientedBlock> m_SleepBlocks { get; } = [];

    /// <summary>What stands on the base, by element.</summary>
    public Dictionary<int, TileMapCell> UsedAvailableTiles { get; } = [];

    private void ListenToBlocks()
    {
        this.Listen(GlobalEventDef.EVENT_MAP_CREATE_BLOCK, HandleCreateElement);
        this.Listen(GlobalEventDef.EVENT_MAP_DESTROY_BLOCK, HandleDestroyElement);
    }

    private void HandleCreateElement(int iEventID, object? args)
    {
        if (args is OrientedBlock block && AllBlocks.TryAdd(block.Object, block))
        {
            WorkAt(block)?.Add(block.Object, block);
            if (!UsedAvailableTiles.TryGetValue(block.m_blockID, out var used))
            {
                UsedAvailableTiles.Add(block.m_blockID, used = new TileMapCell { m_type = block.m_blockID });
            }

            used.m_num++;
        }
    }

    /// <summary>Models in bubbles and screens say goodbye too, and were never here.</summary>
    private void HandleDestroyElement(int iEventID, object? args)
    {
        if (args is OrientedBlock block && AllBlocks.Remove(block.Object))
        {
            WorkAt(block)?.Remove(block.Object);
            UsedAvailableTiles[block.m_blockID].m_num--;
            m_Uneditables.Remove(block.Object);
            m_tileMapEdit.Forget(block.Object);
        }
    }

    private OrderedDictionary<SceneObject, OrientedBlock>? WorkAt(OrientedBlock block) => block.m_ActionType switch
    {
        eBlockActionType.Collect => m_CollectableBlocks,
        eBlockActionType.Build => m_ToBuildBlocks,
        eBlockActionType.Sleep => m_SleepBlocks,
        _ => null,
    };
}
