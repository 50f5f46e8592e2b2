using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens;

/// <summary>Says which stage opens a part of the island, and leads to the next one.</summary>
public sealed class AreaLockPanel : Component
{
    public Label? mLabelLv;

    /// <param name="level">The player's level that belongs to the part.</param>
    public void Open(int level)
    {
        var stage = Cells.Ints(PlayerFactory.GetInstance().GetExpItem(level)?.mStage ?? "") is [var area, var place] ? $"{area}-{place}" : "0-0";
        mLabelLv.IfExists()?.Text = LocManager.GetInstance().Format(enLanguage.KEY_STR_2673, stage);
    }

    public void OnFunctionClick()
    {
        Close();
        TeamToPrepareSgl.GetInstance().Open(PVEFactory.GetInstance().GetPveNodeID());
    }

    public void Close() => AreaLockPanelSgl.PopHidden();
}

[Screen("AreaLockPanel", enFuncName.enFuncName_Pimm_AreaLockPanel)]
public sealed class AreaLockPanelSgl : ScreenSgl<AreaLockPanelSgl, AreaLockPanel>
{
    public void Open(int level) => Show()?.Open(level);
}
