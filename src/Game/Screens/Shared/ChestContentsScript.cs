using Pimm.Engine.Ui;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Shared;

/// <summary>What a chest holds: gold, and how many pieces of heroes of each quality.</summary>
public sealed class ChestContentsScript : Component
{
    public Label? mLabelGoldNum;

    /// <summary>From the most common quality to the rarest. Qualities that the chest lacks hide theirs.</summary>
    public Label[] mLabelCardNums = [];

    /// <summary>Skills, which some chests hold besides. Their row hides in others.</summary>
    public Label[] mLabelCardNum3s = [];
    public SceneObject? mAward1;
    public SceneObject? mAward2;

    /// <param name="content">As the shop table has it.</param>
    public void SetDisplay(string content)
    {
        var groups = Cells.Groups(content);
        int[] heroes = Cells.Ints(groups.ElementAtOrDefault(0) ?? ""), skills = Cells.Ints(groups.ElementAtOrDefault(1) ?? "");
        mLabelGoldNum.IfExists()?.Text = GameTool.Grouped(heroes.ElementAtOrDefault(0));
        mAward1.IfExists()?.Active = SetLable(heroes.AsSpan(Math.Min(1, heroes.Length)), mLabelCardNums) > 0;
        mAward2.IfExists()?.Active = SetLable(skills, mLabelCardNum3s) > 0;
    }

    /// <summary>Shows how many cards of each quality there are. One without any hides its place.</summary>
    /// <returns>How many places show something.</returns>
    private static int SetLable(ReadOnlySpan<int> counts, Label[] labels)
    {
        var shown = 0;
        for (var quality = 0; quality < labels.Length; quality++)
        {
            var count = quality < counts.Length ? counts[quality] : 0;
            labels[quality].Text = $"x{count}";
            labels[quality].Object.Parent.IfExists()?.Active = count > 0;
            shown += count > 0 ? 1 : 0;
        }

        return shown;
    }
}
