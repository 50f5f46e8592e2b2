namespace Pimm.Game.Ui;

/// <summary>Marks a place that was tapped.</summary>
public sealed class UIClick : Component
{
    public SceneObject? mClick;

    /// <summary>Shown in place of the other where a tap does nothing.</summary>
    public SceneObject? mClickMask;
    public TweenScale? mTweenScale;
    public TweenAlpha? mTweenAlpha;

    public void ShowClick(bool fire, Vector3 position)
    {
        Object.JumpTo(position);
        mClick.IfExists()?.Active = fire;
        mClickMask.IfExists()?.Active = !fire;
        mTweenAlpha.IfExists()?.Restart();
        mTweenScale.IfExists()?.Restart();
    }
}
