using Pimm.Game.Base;
using Pimm.Game.Config;
using Pimm.Game.Guide;
using Pimm.Game.Player;
using Pimm.Game.Screens.Island;
using Pimm.Game.Screens.LineUp;
using Pimm.Game.Screens.Stages;

namespace Pimm.Game.Screens.Hall;

/// <summary>Leads from the signs on the island to what opens the areas behind them, and from an island without room to help.</summary>
public sealed class AreaDoors : Component
{
    protected override void Created()
    {
        TileMapEditorManager.GetInstance().ClosedAreaTapped.Add(Open, this);
        TileMapEditorManager.GetInstance().RoomGone.Add(TellOfRoom, this);
    }

    /// <summary>Never in the middle of a lesson: it waits for the next time then.</summary>
    private bool TellOfRoom()
    {
        if (GuideManager.GetInstance().IsLeading())
        {
            return false;
        }

        PimmClearBlockSgl.GetInstance().Open();
        return true;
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
