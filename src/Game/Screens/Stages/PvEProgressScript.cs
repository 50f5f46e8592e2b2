using System.Globalization;
using Pimm.Engine.Ui;

namespace Pimm.Game.Screens.Stages;

/// <summary>How far an attack has come, as a bar with its number.</summary>
public sealed class PvEProgressScript : Component
{
    public Label? mLabelProgress;
    public ProgressBar? mSpriteProgress;

    public void SetDisplay(int iCurrentValue, int iTotalValue)
    {
        mLabelProgress.IfExists()?.Text = iCurrentValue.ToString(CultureInfo.InvariantCulture);
        mSpriteProgress.IfExists()?.Value = iTotalValue > 0 ? (float)iCurrentValue / iTotalValue : 0;
    }
}
