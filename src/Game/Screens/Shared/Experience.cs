using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Shared;

/// <summary>How far somebody has come on the way to the next level.</summary>
internal static class Experience
{
    /// <summary>At the last level there is no next one, but experience goes on growing.</summary>
    public static void Show(int level, int experience, Label? text, ProgressBar? bar)
    {
        if (PlayerFactory.GetInstance().GetExpItem(level) is { } row)
        {
            var isFull = experience >= row.mPlayerExp;
            text.IfExists()?.Text = isFull ? "max" : $"{GameTool.Grouped(experience)}/{GameTool.Grouped(row.mPlayerExp)}";
            bar.IfExists()?.Value = isFull ? 1 : (float)experience / row.mPlayerExp;
        }
    }
}
