using System.Reflection;
using Pimm.Core;

namespace Pimm.Game.Ui;

/// <summary>
/// Opens a window that isn't on the screen stack, such as a message box. <see cref="ScreenSgl{TSelf, TScript}"/> opens
/// screens. The window lives, shows and hides with its opener.
/// </summary>
/// <typeparam name="TScript">The script of the window's template.</typeparam>
public abstract class OpenerSgl<TSelf, TScript> : ZqSingleton<TSelf>
    where TSelf : OpenerSgl<TSelf, TScript>, new()
    where TScript : Component
{
    private protected static readonly ScreenAttribute Screen = typeof(TSelf).GetCustomAttribute<ScreenAttribute>()
        ?? throw new InvalidOperationException($"{typeof(TSelf).Name} needs a [Screen] with its template");

    /// <summary>The window, once it was opened.</summary>
    protected SceneObject? mPrefaObj { get; private set; }

    /// <summary>Closes the window. Its next opening makes a new one.</summary>
    public static void Hidden()
    {
        if (GetInstanceWithoutCreate() is { } opener)
        {
            opener.Object.Destroy();
        }
    }

    /// <summary>
    /// The window's script, from a new window if none is open. Null when there is no interface yet, or no such template.
    /// </summary>
    protected TScript? Show()
    {
        if (World.Find(RootName) is not { } root)
        {
            Log.Error("rootObj is null!!!");
            return null;
        }

        if (!mPrefaObj.Exists())
        {
            if (Templates.Create(Screen.Template, FindParent(root)) is not { } window)
            {
                return null;
            }

            // Whoever reports a fault says seldom where he was.
            Log.Info($"{Screen.Template} opens");
            mPrefaObj = window;
            Made(window);
        }

        return mPrefaObj.Get<TScript>();
    }

    private protected virtual string RootName => UIRoots.Screens;

    /// <summary>What the window stands in.</summary>
    protected virtual SceneObject FindParent(SceneObject root) => root;

    /// <summary>The window has just been made, and its script hasn't been called yet.</summary>
    protected virtual void Made(SceneObject window)
    {
        if (Screen.GoesWithScreens)
        {
            UIRootCacheManager.GetInstance().ScreensLeft.Add(Hidden, this);
        }
    }

    protected override void SwitchedOn() => ShowWindow(true);

    protected override void SwitchedOff() => ShowWindow(false);

    protected override void Destroyed()
    {
        if (mPrefaObj.Exists())
        {
            mPrefaObj.Destroy();
        }
    }

    private void ShowWindow(bool isShow)
    {
        if (mPrefaObj.Exists())
        {
            mPrefaObj.Active = isShow;
        }
    }
}
