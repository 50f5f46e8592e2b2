using Pimm.Engine.Ui;
using Pimm.Game.Languages;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Advance;

/// <summary>A hero or a creature before and after a step up, and what the step brings: kit element AdvanceGain.</summary>
public sealed class AdvanceGainScript : Component
{
    /// <summary>What a hero is worth in battle.</summary>
    public const int FightValue = 92008;

    public PrepareHeroItemScript? mRoot1;
    public PrepareHeroItemScript? mRoot2;

    /// <summary>The lines, with their titles and values.</summary>
    public List<SceneObject> mLabelObj = [];
    public List<Label> mLabelName = [];
    public List<Label> mLabel3 = [];
    public List<Label> mLabel3UP = [];

    /// <summary>The line with the speed of a creature in stars.</summary>
    public SceneObject? mPimmTop;
    public List<Sprite> mAction = [];
    public List<Sprite> mAction2 = [];

    public void SetDisplay(AdvanceRole before, AdvanceRole after)
    {
        Show(before, mRoot1);
        Show(after, mRoot2);
        var lines = before.Values.Zip(after.Values).ToList();
        for (var i = 0; i < mLabelObj.Count; i++)
        {
            mLabelObj[i].Active = i < lines.Count;
            if (i < lines.Count)
            {
                mLabelName[i].Text = LocManager.GetInstance().GetText(lines[i].First.Title);
                mLabel3[i].Text = GameTool.Grouped(lines[i].First.Value);
                mLabel3UP[i].Text = GameTool.Grouped(lines[i].Second.Value);
            }
        }

        var speeds = (before as AdvancePimm, after as AdvancePimm);
        mPimmTop.IfExists()?.Active = speeds.Item1 is not null;
        ShowSpeed(speeds.Item1?.Speed ?? 0, mAction);
        ShowSpeed(speeds.Item2?.Speed ?? 0, mAction2);
    }

    /// <summary>Whole stars, then a half one for what is left.</summary>
    public static void ShowSpeed(float speed, List<Sprite> stars)
    {
        for (var i = 0; i < stars.Count; i++)
        {
            stars[i].Image = i < (int)speed ? "pimm_speed_star1" : i == (int)speed && speed > i ? "pimm_speed_star2" : "pimm_speed_star3";
        }
    }

    private static void Show(AdvanceRole role, PrepareHeroItemScript? cell)
    {
        if (cell.Exists())
        {
            role.ShowIn(cell);
        }
    }
}
