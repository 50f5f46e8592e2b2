using System.Globalization;
using Pimm.Core.Events;
using Pimm.Engine.Ui;
using Pimm.Game.Actors;
using Pimm.Game.Audio;
using Pimm.Game.Config;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Hud;

/// <summary>
/// What both sides have gathered, for battles that are won so. It flies from the field to its counter. The player's side is the blue one.
/// </summary>
public sealed class CollectProgressScript : Component
{
    private const int Kinds = 4, Fruit = 3;
    private const int CollectRule = 1;
    private const int FruitKind = 30;
    private const string Gem = "battle_gem_purple", Apple = "apple";

    /// <summary>One label a kind.</summary>
    public Label[] mLabelBlueNums = [];
    public Label[] mLabelRedNums = [];

    /// <summary>Where gems fly: the kinds of the blue side, then those of the red one. A fruit without a place flies to its own.</summary>
    public SceneObject[] mTweenPositions = [];

    public Template? mPrefabGems;

    /// <summary>One for each fruit.</summary>
    public SceneObject[] mBlueFruitProgresses = [];
    public SceneObject[] mRedFruitProgresses = [];

    private readonly int[] mBlueNums = new int[Kinds];
    private readonly int[] mRedNums = new int[Kinds];

    /// <summary>The sides that have had enough once. They can lose it again, and that is no news.</summary>
    private readonly HashSet<int[]> _ready = [];

    private int _needed;

    /// <param name="kind">The number of what was gathered.</param>
    /// <param name="screenPoint">Where it lay, in pixels.</param>
    public void SetBlueNums(int kind, int count, Vector2 screenPoint) =>
        Take(mBlueNums, kind, count, screenPoint, kind switch { 35 => 2, 34 => 1, _ => 3 });

    /// <inheritdoc cref="SetBlueNums"/>
    public void SetRedNums(int kind, int count, Vector2 screenPoint) =>
        Take(mRedNums, kind, count, screenPoint, kind switch { 35 => 5, 34 => 4, _ => 7 });

    protected override void Created() => this.Listen(message =>
    {
        if (message.scUpdateTeamScore is { } score && TankActorManager.GetLocalPlayer() is { } player)
        {
            var isBlue = player.GetRoomSide() == RoomSide.enRoomSide_Blue;
            var seen = BattleStage.GetMainCamera()?.WorldToScreen(SceneEntityManager.GetInstance().LastTaken) ?? Vector3.Zero;
            SetBlueNums(FruitKind, isBlue ? score.iBlueScore : score.iRedScore, new(seen.X, seen.Y));
            SetRedNums(FruitKind, isBlue ? score.iRedScore : score.iBlueScore, new(seen.X, seen.Y));
        }
    });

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
        if (kind switch { 35 => 2, 34 => 1, FruitKind => Fruit, _ => -1 } is not (>= 0 and var slot))
        {
            return;
        }

        if (slot == Fruit && count >= _needed && _needed > 0 && _ready.Add(counts))
        {
            ZqAudioSgl.GetInstance().PlayUISoundEffect(enSound.KEY_COLLOECTREADY);
        }

        var fruits = counts == mBlueNums ? mBlueFruitProgresses : mRedFruitProgresses;

        // What isn't shown yet has no place of its own.
        var goal = mTweenPositions.ElementAtOrDefault(marker) ?? (slot == Fruit ? fruits.ElementAtOrDefault(Math.Min(count, fruits.Length) - 1)?.Parent : null);
        if (count > counts[slot] && goal.Exists() && mPrefabGems?.Create(Object) is { } gem)
        {
            gem.JumpTo(Interface.ToWorld(screenPoint));
            gem.Get<FlyingGemsAnimationScript>()?.SetDisplay(gem.LocalPosition, Object.ToLocal(goal.Position), slot == Fruit ? Apple : Gem);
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
