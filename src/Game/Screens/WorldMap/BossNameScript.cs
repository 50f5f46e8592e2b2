using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Screens.Stages;

namespace Pimm.Game.Screens.WorldMap;

/// <summary>Says on the world map who waits at the end of an area. A touch tells more.</summary>
public sealed class BossNameScript : Component
{
    private const int NotYet = 124;

    public Label? mLabelName;

    /// <summary>The stage's row.</summary>
    [NotAValue]
    public int id { get; private set; }

    /// <summary>The player isn't there yet.</summary>
    public bool isLock;

    /// <summary>Shows the name of the place.</summary>
    public void SetDisplay(int nodeId)
    {
        id = nodeId;
        SetBossName(LocManager.GetInstance().GetText(PVEFactory.GetInstance().PvELevelItem(nodeId)?.mAreaName ?? 0));
    }

    /// <summary>Shows who waits there instead.</summary>
    public void SetBossName(string? name) => mLabelName.IfExists()?.Text = name;

    public void OnClick()
    {
        if (isLock)
        {
            Feedback.Warn(NotYet);
        }
        else
        {
            WorldMapStageInfoSgl.GetInstance().Open(id, 0, true, false);
        }
    }
}
