using System.Globalization;
using Pimm.Engine.Ui;

namespace Pimm.Game.Hud;

/// <summary>How much of something is left, as a bar and a number.</summary>
public sealed class PvEProgressScript : Component
{
    public Label? mLabel;
    public ProgressBar? mProgress;

    public void SetDisplay(int iCurrentValue, int iTotalValue)
    {
        mLabel.IfExists()?.Text = iCurrentValue.ToString("#,0", CultureInfo.InvariantCulture);
        mProgress.IfExists()?.Value = iTotalValue > 0 ? iCurrentValue / (float)iTotalValue : 0;
    }
}
