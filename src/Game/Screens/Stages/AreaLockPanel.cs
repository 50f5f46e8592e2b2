using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Screens.LineUp;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Stages;

/// <summary>Says which stage opens a part of the island, and leads to the next one.</summary>
public sealed class AreaLockPanel : Component
{
    private const int WinStageFirst = 2673;

    public Label? mLabelLv;

    /// <summary>For a part of the island.</summary>
    /// <param name="level">The player's level that belongs to it.</param>
    public void Open(int level) => Show(PVEFactory.GetInstance().LastStageBefore(level));

    /// <summary>For an area of the world map: the boss of the one before it stands in the way.</summary>
    public void OpenArea(int area) => Show(PVEFactory.GetInstance().PvELevelListByAreaID(area - 1).LastOrDefault());

    public void OnFunctionClick()
    {
        Close();
        TeamToPrepareSgl.GetInstance().Open(PVEFactory.GetInstance().GetPveNodeID());
    }

    public void Close() => AreaLockPanelSgl.PopHidden();

    private void Show(Rows.PvELevelItem? stage) =>
        mLabelLv.IfExists()?.Text = LocManager.GetInstance().Format(WinStageFirst, stage is null ? "" : PVEFactory.GetInstance().NameOf(stage));
}

[Screen("AreaLockPanel", enFuncName.enFuncName_Pimm_AreaLockPanel)]
public sealed class AreaLockPanelSgl : ScreenSgl<AreaLockPanelSgl, AreaLockPanel>
{
    public void Open(int level) => Show()?.Open(level);

    public void OpenArea(int area) => Show()?.OpenArea(area);
}
