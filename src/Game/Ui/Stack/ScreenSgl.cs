namespace Pimm.Game.Ui;

/// <summary>Opens a screen of the stack.</summary>
/// <example><code>
/// [Screen("UIDoor", enFuncName.enFuncName_Door, hidesBottom: true)]
/// public sealed class UIDoorSgl : ScreenSgl&lt;UIDoorSgl, UIDoorScript&gt;
/// {
///     public void Open(string visitor) => Show()?.Open(visitor);
/// }
/// </code></example>
public abstract class ScreenSgl<TSelf, TScript> : OpenerSgl<TSelf, TScript>
    where TSelf : ScreenSgl<TSelf, TScript>, new()
    where TScript : Component
{
    private protected override string RootName => Screen.IsPopUp ? UIRoots.PopUps : UIRoots.Screens;

    /// <summary>Closes the screen if it is the top one.</summary>
    public static void PopHidden()
    {
        if (UIRootCacheManager.DoPop(Screen.Func))
        {
            Hidden();
        }
    }

    /// <summary>
    /// Shows the screen on top, also when it lies below others already: where somebody is led back to a screen from which he came.
    /// Otherwise it would be filled anew without being seen.
    /// </summary>
    protected static TScript? ShowOnTop()
    {
        UIRootCacheManager.GetInstance().Uncover(Screen.Func);
        return GetInstance().Show();
    }

    protected override void Made(SceneObject window)
    {
        if (Screen.IsPopUp)
        {
            UIRoots.SetCamera(UIRoots.PopUps, true);
        }

        UIRootCacheManager.DoPush(new Func(Screen.Func, Object), Screen.HidesBottom, UIPriority.Default);
    }
}
