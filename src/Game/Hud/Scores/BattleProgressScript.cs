using Pimm.Engine.Ui;

namespace Pimm.Game.Hud;

/// <summary>How far a side has come, as a number and in segments.</summary>
public sealed class BattleProgressScript : Component
{
    private const float Whole = 100;

    /// <summary>From left to right.</summary>
    public Sprite[] mProgress = [];

    public Label? mNum;

    /// <param name="percent">What has only begun still shows 0, and only what is done shows 100.</param>
    public void SetDisplay(int percent)
    {
        var shown = percent is > 0 and < (int)Whole ? percent - 1 : percent;
        mNum.IfExists()?.Text = $"{shown}%";
        for (var i = 0; i < mProgress.Length; i++)
        {
            var part = Math.Clamp((shown / Whole * mProgress.Length) - i, 0, 1);
            mProgress[i].Object.LocalScale = new Vector3(part, 1, 1);
        }
    }
}
