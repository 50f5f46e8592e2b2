using Pimm.Engine.Ui;

namespace Pimm.Game.Screens.Lessons;

/// <summary>A hand that shows again and again how something is dragged: it comes, presses, carries a frame to the goal and lets go.</summary>
public sealed class UIFingerAnimation : Component
{
    private const string Open = "gestures_hand", Pressing = "gestures_hand2";

    private const float SecondsToArrange = 0.1f;

    private static readonly Vector3 Below = new(0, -30, 0), Pressed = new(1.1f, 1.1f, 1.1f), Carried = new(0.5f, 0.5f, 0.5f);

    public SceneObject? mTargetObj;
    public SceneObject? mStartObj;

    private SceneObject? mFingerObj;
    private SceneObject? mBorderObj;
    private SceneObject? mShadowObj;

    /// <summary>For lessons that show several ways, one after the other.</summary>
    public void SetStartAndTarget(SceneObject? start, SceneObject? target)
    {
        (mStartObj, mTargetObj) = (start, target);
        MoveCardToTarget();
    }

    public void OnTestClick() => MoveCardToTarget();

    /// <summary>The hand comes from below.</summary>
    public void MoveCardToTarget()
    {
        if (!mStartObj.Exists())
        {
            return;
        }

        Object.JumpTo(mStartObj.Position);
        Fade(mFingerObj, 0, 1);
        Play<TweenPosition, Vector3>(mFingerObj, Below, Vector3.Zero, MoveCardToTarget2);
    }

    /// <summary>It presses, and what it holds has a frame.</summary>
    public void MoveCardToTarget2()
    {
        mFingerObj.IfExists()?.Get<Sprite>()?.Image = Pressing;
        mBorderObj.IfExists()?.Parent.IfExists()?.LocalScale = Vector3.One;
        Play<TweenScale, Vector3>(mBorderObj, Vector3.One, Pressed, MoveCardToTarget3);
        Fade(mBorderObj, 0, 1);
        Fade(mShadowObj, 0, 1);
    }

    /// <summary>It carries the frame, which grows smaller, to the goal.</summary>
    public void MoveCardToTarget3()
    {
        Play<TweenScale, Vector3>(mBorderObj.IfExists()?.Parent, Vector3.One, Carried, null);
        if (mTargetObj.Exists())
        {
            Play<TweenPosition, Vector3>(Object, Object.LocalPosition, mTargetObj.LocalPosition, MoveCardToTarget4);
        }
    }

    /// <summary>It lets go, and begins anew.</summary>
    public void MoveCardToTarget4()
    {
        mFingerObj.IfExists()?.Get<Sprite>()?.Image = Open;
        Fade(mFingerObj, 1, 0);
        Play<TweenPosition, Vector3>(mFingerObj, Vector3.Zero, Below, null);
        Fade(mBorderObj, 1, 0, MoveCardToTarget);
        Fade(mShadowObj, 1, 0);
        Play<TweenScale, Vector3>(mBorderObj, Vector3.One, Pressed, null);
    }

    protected override void FirstFrame()
    {
        Object.Get<Motion>()?.Play("FingerPoint");
        (mFingerObj, mBorderObj, mShadowObj) = (Find("Finger"), Find("Border"), Find("Shadow"));

        // What has just been shown finds its place in the window only in the next frames.
        After(SecondsToArrange, MoveCardToTarget);
    }

    private static void Fade(SceneObject? part, float from, float to, Action? then = null) => Play<TweenAlpha, float>(part, from, to, then);

    /// <summary>What hung on the end of the tween before no longer does.</summary>
    private static void Play<TTween, TValue>(SceneObject? part, TValue from, TValue to, Action? then)
        where TTween : Tween<TValue>
        where TValue : unmanaged
    {
        if (part.IfExists()?.Get<TTween>() is not { } tween)
        {
            return;
        }

        (tween.From, tween.To) = (from, to);
        tween.Finished.Clear();
        if (then is not null)
        {
            tween.Finished.Add(_ => then());
        }

        tween.Restart();
    }

    private SceneObject? Find(string name)
    {
        var part = Object.GetAllBelow<Widget>(hidden: true).Find(widget => widget.Object.Name == name);
        part.IfExists()?.Alpha = 0;
        return part?.Object;
    }
}
