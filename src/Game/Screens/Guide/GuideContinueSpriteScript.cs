using Pimm.Engine.Ui;

namespace Pimm.Game.Screens.Guide;

/// <summary>The mark that blinks while a dialogue waits for a touch. It begins anew with whoever speaks next.</summary>
public sealed class GuideContinueSpriteScript : Component
{
    private const float SecondsOfFirst = 1;

    /// <summary>Those with a <see cref="TweenAlpha"/> blink.</summary>
    public Sprite[] mSprites = [];

    public void RePlayAnimation()
    {
        foreach (var sprite in mSprites)
        {
            sprite.Object.Get<TweenAlpha>()?.Restart();
        }
    }

    protected override void FirstFrame() => After(SecondsOfFirst, RePlayAnimation, realTime: true);

    protected override void SwitchedOn() => RePlayAnimation();
}
