namespace Pimm.Game.Ui;

/// <summary>A screen on the stack.</summary>
/// <param name="obj">Is shown, hidden and destroyed for the screen: the object of its opener, which the screen follows.</param>
public sealed class Func(enFuncName func, SceneObject obj, UIPriority priority = UIPriority.Default)
{
    public enFuncName mFunc { get; } = func;

    public SceneObject mObj { get; } = obj;

    public UIPriority mPriority { get; } = priority;

    /// <summary>Hides the screen directly below it, and the hall or the battle's controls.</summary>
    public bool isHideBottom { get; set; }

    public void SetActive(bool isShow)
    {
        if (mObj.Exists())
        {
            mObj.Active = isShow;
        }
    }
}
