using Pimm.Engine.Ui;

namespace Pimm.Game.Ui;

/// <summary>Plays the frames of a sprite now and then.</summary>
[Needs(typeof(SpriteAnimation))]
public sealed class SpriteAnimationControlScript : Component
{
    /// <summary>Seconds from one start to the next.</summary>
    public float playDelayTime = 2;

    protected override void FirstFrame() => Every(0, playDelayTime, PlaySpriteAnimation);

    private void PlaySpriteAnimation() => Object.Get<SpriteAnimation>()?.Play();
}
