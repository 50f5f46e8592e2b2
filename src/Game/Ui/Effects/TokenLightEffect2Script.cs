using Pimm.Engine.Ui;

namespace Pimm.Game.Ui;

/// <summary>A streak of light that runs along a line again and again. It grows out of the start and shrinks into the end.</summary>
[Needs(typeof(Sprite))]
public sealed class TokenLightEffect2Script : Component
{
    public Vector3 mStartPos;
    public Vector3 mEndPos;

    /// <summary>Runs in a second.</summary>
    public float mSpeed = 1;

    /// <summary>Seconds before the next run.</summary>
    public float mStartTime;

    /// <summary>Seconds between two runs.</summary>
    public float mIntervalTime;

    private float mfProgressValue;

    protected override void EachFrame()
    {
        if (mStartTime > 0)
        {
            mStartTime -= Clock.FrameTime;
            return;
        }

        mfProgressValue += Clock.FrameTime * mSpeed;
        if (mfProgressValue > 1)
        {
            (mStartTime, mfProgressValue) = (mIntervalTime, 0);
            return;
        }

        Object.LocalPosition = Vector3.Lerp(mStartPos, mEndPos, mfProgressValue);
        var sprite = Object.Get<Sprite>()!;
        var length = sprite.Width / Vector3.Distance(mStartPos, mEndPos);
        if (mfProgressValue < length)
        {
            (sprite.FillFrom, sprite.Fill) = (FillFrom.Right, mfProgressValue / length);
        }
        else if (mfProgressValue > 1 - length)
        {
            (sprite.FillFrom, sprite.Fill) = (FillFrom.Left, (1 - mfProgressValue) / length);
        }
    }
}
