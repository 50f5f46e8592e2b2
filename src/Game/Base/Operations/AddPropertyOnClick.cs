using Pimm.Core.Events;
using Pimm.Game.Maps;
using Pimm.Game.Player;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Base;

/// <summary>Gold or wood that a tap puts into the stores.</summary>
public sealed class AddPropertyOnClick : TapOperation
{
    private const int GoldFull = 717, WoodFull = 718;

    private int m_type;
    private int m_property;
    private int m_num;

    public enPropId Currency => (enPropId)m_property;

    /// <summary>How much is in it.</summary>
    public int Amount => m_num;

    /// <summary>How much the store still takes.</summary>
    public int Room => (m_type, Currency) switch
    {
        (1, enPropId.enPropId_Gold) => TileMapEditorManager.GetGoldMax() - TileMapEditorManager.GetGold(),
        (1, enPropId.enPropId_CostIron) => TileMapEditorManager.GetWoodMax() - TileMapEditorManager.GetWood(),
        _ => int.MaxValue,
    };

    /// <param name="param">Kind, currency and amount. Without an amount the block's own counts.</param>
    public void Init(string param)
    {
        if (Cells.Ints(param) is [var type, var property, var num, ..])
        {
            (m_type, m_property, m_num) = (type, property, num > 0 ? num : m_Block.Get<OrientedBlock>()?.m_freeNum ?? 0);
        }
    }

    protected override bool OnClickTrigger()
    {
        if (Room <= 0)
        {
            Feedback.Warn(Currency == enPropId.enPropId_Gold ? GoldFull : WoodFull);
            Editor.TellFullStore(Currency);
            return false;
        }

        if (m_num > Room)
        {
            GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_MAP_USE_BLOCK_HINT, m_Block);
        }

        Editor.UseBlock_Send2Server(m_Block);
        return true;
    }
}
