using Pimm.Engine.Ui;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Stages;

/// <summary>How far an attack has come, as a bar with its number.</summary>
public sealed class PvEProgressScript : Component
{
    public Label? mLabelProgress;
    public ProgressBar? mSpriteProgress;

    public void SetDisplay(int iCurrentValue, int iTotalValue)
    {
        mLabelProgress.IfExists()?.Text = GameTool.Grouped(iCurrentValue);
        mSpriteProgress.IfExists()?.Value = iTotalValue > 0 ? (float)iCurrentValue / iTotalValue : 0;
    }
}
