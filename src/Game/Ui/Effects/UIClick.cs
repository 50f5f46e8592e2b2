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
        Show(mClick, fire);
        Show(mClickMask, !fire);
        Restart(mTweenAlpha);
        Restart(mTweenScale);

        static void Show(SceneObject? mark, bool active)
        {
            if (mark.Exists())
            {
                mark.Active = active;
            }
        }

        static void Restart(Tween? tween)
        {
            if (tween.Exists())
            {
                tween.Restart();
            }
        }
    }
}
