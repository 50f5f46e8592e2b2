using Pimm.Engine.Ui;

namespace Pimm.Game.Hud;

/// <summary>Two lines that slide in: who has done it, and to whom.</summary>
public sealed class DraskKillScript : Component
{
    public Label? mLabelKillDes1;
    public Label? mLabelKillDes2;
    public TweenPosition? mTweenPosition;

    public void SetDisplay(string first, string second)
    {
        mLabelKillDes1.IfExists()?.Text = first;
        mLabelKillDes2.IfExists()?.Text = second;
        mTweenPosition.IfExists()?.Restart();
    }
}
