using Pimm.Game.Ui;

namespace Pimm.Game.Hud;

/// <summary>A gem on its way to a counter, where it pops and is gone.</summary>
public sealed class FlyingGemsAnimationScript : Component
{
    public UITextureInfo? mSpriteGems;
    public TweenPosition? mTweenPosition;
    public TweenScale? mTweenScale;

    /// <summary>Units a second.</summary>
    public float fSpeed = 2000;

    public void SetDisplay(Vector3 start, Vector3 goal, string picture)
    {
        mSpriteGems.IfExists()?.SetDisplay(picture);
        if (mTweenPosition.Exists())
        {
            (mTweenPosition.From, mTweenPosition.To) = (start with { Z = 0 }, goal with { Z = 0 });
            mTweenPosition.Duration = Vector3.Distance(mTweenPosition.From, mTweenPosition.To) / fSpeed;
            mTweenPosition.Restart();
        }
    }

    /// <summary>It has arrived.</summary>
    public void OnAnimation1Finish() => mTweenScale.IfExists()?.Restart();

    public void OnAnimationFinish() => Object.Destroy();
}
