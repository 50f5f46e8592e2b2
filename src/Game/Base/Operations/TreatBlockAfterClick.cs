using Pimm.Game.Maps;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Base;

/// <summary>Something that heals the ground when it is tapped.</summary>
public sealed class TreatBlockAfterClick : TapOperation
{
    private const int HealedTask = (int)DayTaskType.en_DayTaskType_pickup_LifeElement;

    public int m_HealthPoint { get; set; }

    protected override bool OnClickTrigger()
    {
        if (!TileMap.TryGetTile(m_Block, out var x, out var y) || !NeedsHealth())
        {
            return false;
        }

        Editor.CreateTreatBubbles(x, y, m_HealthPoint);
        TileMapEditorManager.playerArchiveAdd(HealedTask, 1);
        return true;
    }
}
