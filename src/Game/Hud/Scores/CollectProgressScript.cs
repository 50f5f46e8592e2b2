using System.Globalization;
using Pimm.Engine.Ui;
using Pimm.Game.Audio;
using Pimm.Game.Config;

namespace Pimm.Game.Hud;

/// <summary>What both sides have gathered, by kinds. Gems fly from the field to their counter. For battles that are won by gathering.</summary>
public sealed class CollectProgressScript : Component
{
    private const int Kinds = 4, Fruit = 3;
    private const int CollectRule = 1;
    private const int AlmostDone = 10;
    private const string Gem = "battle_gem_purple";

    /// <summary>One label a kind.</summary>
    public Label[] mLabelBlueNums = [];
    public Label[] mLabelRedNums = [];

    /// <summary>Where gems fly: the kinds of the blue side, then those of the red one.</summary>
    public SceneObject[] mTweenPositions = [];

    public Template? mPrefabGems;

    /// <summary>One for each fruit.</summary>
    public SceneObject[] mBlueFruitProgresses = [];
    public SceneObject[] mRedFruitProgresses = [];

    private readonly int[] mBlueNums = new int[Kinds];
    private readonly int[] mRedNums = new int[Kinds];
    private int _needed;

    /// <param name="kind">The number of what was gathered.</param>
    /// <param name="screenPoint">Where it lay, in pixels.</param>
    public void SetBlueNums(int kind, int count, Vector2 screenPoint) =>
        Take(mBlueNums, kind, count, screenPoint, kind switch { 35 => 2, 34 => 1, _ => 3 });

    /// <inheritdoc cref="SetBlueNums"/>
    public void SetRedNums(int kind, int count, Vector2 screenPoint) =>
        Take(mRedNums, kind, count, screenPoint, kind switch { 35 => 5, 34 => 4, _ => 7 });

    protected override void FirstFrame()
    {
        _needed = Cells.Int(PlayerFactory.GetInstance().GetRuleItem(CollectRule)?.mWinConditions ?? "");
        Refresh();
    }

    private static void Refresh(int[] counts, Label[] labels, SceneObject[] fruits, int needed)
    {
        for (var i = 0; i < Math.Min(labels.Length, Kinds); i++)
        {
            labels[i].Text = counts[i].ToString(CultureInfo.InvariantCulture);
        }

        for (var i = 0; i < fruits.Length; i++)
        {
            fruits[i].Active = counts[Fruit] > needed || i < counts[Fruit];
        }
    }

    private void Take(int[] counts, int kind, int count, Vector2 screenPoint, int marker)
    {
        if (kind switch { 35 => 2, 34 => 1, 30 => Fruit, _ => -1 } is not (>= 0 and var slot))
        {
            return;
        }

        if (count == AlmostDone)
        {
            ZqAudioSgl.GetInstance().PlayUISoundEffect(enSound.KEY_COLLOECTREADY);
        }

        if (count > counts[slot] && marker < mTweenPositions.Length && mPrefabGems?.Create(Object) is { } gem)
        {
            gem.JumpTo(Interface.ToWorld(screenPoint));
            gem.Get<FlyingGemsAnimationScript>()?.SetDisplay(gem.LocalPosition, Object.ToLocal(mTweenPositions[marker].Position), Gem);
        }

        counts[slot] = count;
        Refresh();
    }

    private void Refresh()
    {
        Refresh(mBlueNums, mLabelBlueNums, mBlueFruitProgresses, _needed);
        Refresh(mRedNums, mLabelRedNums, mRedFruitProgresses, _needed);
    }
}
