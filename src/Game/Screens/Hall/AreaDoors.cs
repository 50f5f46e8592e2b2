using Pimm.Game.Base;
using Pimm.Game.Config;

namespace Pimm.Game.Screens;

/// <summary>Leads from the signs on the island to what opens the areas behind them, and from an island without room to help.</summary>
public sealed class AreaDoors : Component
{
    protected override void Created()
    {
        TileMapEditorManager.GetInstance().ClosedAreaTapped.Add(Open, this);
        TileMapEditorManager.GetInstance().RoomGone.Add(PimmClearBlockSgl.GetInstance().Open, this);
    }

    private static void Open(AreaProgress area)
    {
        if (area.bFightingLV)
        {
            TeamToPrepareSgl.GetInstance().Open(PVEFactory.GetInstance().GetPveNodeID());
        }
        else
        {
            AreaLockPanelSgl.GetInstance().Open(area.m_UnlockRequirePlayerLV);
        }
    }
}
