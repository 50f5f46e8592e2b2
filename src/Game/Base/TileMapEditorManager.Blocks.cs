using Pimm.Core.Events;
using Pimm.Game.Config;
using Pimm.Game.Guide;
using Pimm.Game.Maps;
using Pimm.Game.Player;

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

    /// <summary>Told when the player taps the price over a temple.</summary>
    public Listeners<Action<UpgradeBuild>> UpgradeSignTapped { get; } = new();

    /// <summary>Shows over the chosen temple what it costs to let it grow, for as long as it is the chosen one.</summary>
    public void SetUpgradeBuild(SceneObject block)
    {
        if (World.Find("UI Root/MapSigns") is { } signs)
        {
            Templates.Create("TempleSign", signs)?.Get<UpgradeBuild>()?.SetDisplay(block);
        }
    }

    /// <summary>Buildings for whose next level everything is there say so. Only one can rise at a time, and lessons have signs of their own.</summary>
    private void CheckUpgradeHints()
    {
        var isTime = !m_UpgradingBlock.Exists() && GuideManager.GetInstance().IsIdle;
        foreach (var (item, block) in AllBlocks)
        {
            if (item.Exists() && BuildingLvUpFactory.GetInstance().BuildingLvUpItem(block.m_blockID) is { mNextBuildingId: > 0 })
            {
                item.Ensure<SceneBase>().ShowUpgradeHint(isTime && BuildingLvUpFactory.GetInstance().IsCanUpgrade(block.m_blockID));
            }
        }
    }

    private static void HandleBlockPutSuccess(int iEventID, object? args)
    {
        if (args is EventArgs_MapEditEnd put && put.blockObj.Exists())
        {
            put.blockObj.Ensure<SceneBase>().OnPut();
        }
    }

    private void ListenToBlocks()
    {
        this.Listen(GlobalEventDef.EVENT_MAP_CREATE_BLOCK, HandleCreateElement);
        this.Listen(GlobalEventDef.EVENT_MAP_DESTROY_BLOCK, HandleDestroyElement);
        this.Listen(GlobalEventDef.EVENT_MAP_EDIT_BLOCK_PUT_SUCCESS, HandleBlockPutSuccess);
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
