using System.Globalization;
using Pimm.Engine.Ui;

namespace Pimm.Game.Hud;

/// <summary>The goals of both sides. The number of who has scored turns over and pops.</summary>
public sealed class DraskSoccerScoreScript : Component
{
    public Label? mLabelLeft;
    public Label? mLabelRight;
    public TweenRotation? mTweenLeft;
    public TweenRotation? mTweenRight;

    public void SetBlueScore(int score, bool isGoal) => Show(mLabelLeft, mTweenLeft, score, isGoal);

    public void SetRedScore(int score, bool isGoal) => Show(mLabelRight, mTweenRight, score, isGoal);

    private static void Show(Label? label, TweenRotation? turn, int score, bool isGoal)
    {
        label.IfExists()?.Text = score.ToString(CultureInfo.InvariantCulture);
        if (isGoal && turn.Exists())
        {
            turn.Restart();
            turn.Object.Get<TweenScale>()?.Restart();
        }
    }
}
