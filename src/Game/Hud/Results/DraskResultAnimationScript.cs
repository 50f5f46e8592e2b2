using System.Globalization;
using Pimm.Engine.Ui;
using Pimm.Game.Audio;
using Pimm.Game.Ui;

namespace Pimm.Game.Hud;

/// <summary>What a result does while it opens: its cues have the numbers counted, and let the player go on at the end.</summary>
public sealed class DraskResultAnimationScript : Component
{
    /// <summary>Takes no press before everything is there.</summary>
    public HitArea? mCollider;

    public Label? mLabelAddExp;
    public Label? mLabelAddCup;

    /// <summary>What was won, in the order in which it comes in.</summary>
    public Label[] mLabelGetGolds = [];
    public Label[] mLabelGetGolds1 = [];
    public Label[] mLabelGetGolds2 = [];

    public void AnimationFinish() => mCollider.IfExists()?.Enabled = true;

    public void AddAnimationFinish()
    {
        PlayLabelAnimation(mLabelAddExp);
        PlayLabelAnimation(mLabelAddCup);
    }

    public void GoldsAnimationFinish() => Array.ForEach(mLabelGetGolds, PlayLabelAnimation);

    public void GoldsAnimationFinish1() => Array.ForEach(mLabelGetGolds1, PlayLabelAnimation);

    public void GoldsAnimationFinish2() => Array.ForEach(mLabelGetGolds2, PlayLabelAnimation);

    /// <summary>Counts up to the number that a label shows. Other texts stay.</summary>
    public void PlayLabelAnimation(Label? label)
    {
        if (label.Exists() && label.Object.Has<DraskNumAnimationScript>(out var count)
            && int.TryParse(label.Text, NumberStyles.Integer | NumberStyles.AllowThousands, CultureInfo.InvariantCulture, out var end))
        {
            count.PlayAnimation(0, end, 0, enSound.KEY_COIN, isInteger: true);
        }
    }
}
