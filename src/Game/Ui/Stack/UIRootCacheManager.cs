using Pimm.Core;
using Pimm.Core.Events;
using Pimm.Engine.Input;
using Pimm.Engine.Ui;

namespace Pimm.Game.Ui;

/// <summary>
/// The stack of open screens. It decides which of them are to be seen, and tells the hall and the battle's controls
/// whether they are to be seen below them.
/// </summary>
public sealed class UIRootCacheManager : ZqSingleton<UIRootCacheManager>
{
    private Stack<Func> mFuncStack = new();
    private int mCurMaxDepth;

    /// <summary>
    /// Who lies below the screens: the hall, the map, the controls of a battle. Told with every change whether there is
    /// anything to be seen of them.
    /// </summary>
    public Listeners<Action<bool>> BottomShown { get; } = new();

    /// <summary>Told when the player is led away and screens close for it, whatever lies above them.</summary>
    public Listeners<Action> ScreensLeft { get; } = new();

    /// <summary>No screen is open, and no window that would close with the screens.</summary>
    public bool IsBottomFree => mFuncStack.Count == 0 && !ScreensLeft.GetEnumerator().MoveNext();

    /// <summary>Told when the player wants to close something and no screen is open.</summary>
    public Listeners<Action> NothingToClose { get; } = new();

    /// <summary>True once the hall has looked at the player's name since the login.</summary>
    public bool IsCheakName { get; set; }

    public static void DoPush(Func entry, bool isHideBottom, UIPriority priority)
    {
        entry.isHideBottom = isHideBottom;
        GetInstance().Push(entry, priority);
    }

    public static void DoPop() => GetInstance().Pop();

    public static bool DoPop(enFuncName func) => GetInstance().Pop(func);

    public static void DoPopUntil(enFuncName func) => GetInstance().PopDestroyUntil(func);

    /// <summary>Closes a screen and all above it, if nobody else has closed it already.</summary>
    public static void DoLeave(enFuncName func)
    {
        if (GetInstance().isUIExist(func))
        {
            DoPopUntil(func);
        }
    }

    public static void DoPopUntilUnLess(enFuncName func) => GetInstance().PopDestroyUntilUnLess(func);

    public static void DoClear() => GetInstance().Clear();

    /// <summary>Puts a screen on top of all of its priority. One that is open already stays where it is.</summary>
    public void Push(Func entry, UIPriority priority)
    {
        if (isUIExist(entry.mFunc))
        {
            Log.Error($"已经存在UI，无法重复打开：{entry.mFunc}");
            return;
        }

        // They would fly on above the new screen.
        JumpNumManager.GetInstanceWithoutCreate()?.EndAll();
        var oldTop = Peek();
        if (oldTop is null || oldTop.mPriority == priority)
        {
            mFuncStack.Push(entry);
            TellChange(oldTop, isPush: true);
        }
        else
        {
            var fromTop = mFuncStack.ToList();
            var place = fromTop.FindIndex(other => other.mPriority >= entry.mPriority);
            fromTop.Insert(place < 0 ? fromTop.Count : place, entry);
            if (place != 0)
            {
                entry.SetActive(false);
            }

            fromTop.Reverse();
            mFuncStack = new Stack<Func>(fromTop);
        }

        SetFuncActiveState();
    }

    /// <summary>Takes the top screen off the stack, without destroying it.</summary>
    public void Pop()
    {
        if (mFuncStack.TryPop(out var popped))
        {
            Peek()?.SetActive(true);
            TellChange(popped, isPush: false);
        }

        SetFuncActiveState();
    }

    /// <summary>Takes a screen off the stack, without destroying it. False when it isn't the top one.</summary>
    public bool Pop(enFuncName func)
    {
        var isTop = Peek()?.mFunc == func;
        if (isTop)
        {
            TellChange(mFuncStack.Pop(), isPush: false);
        }
        else
        {
            Log.Error("栈顶不是指定元素，弹出失败");
        }

        SetFuncActiveState();
        return isTop;
    }

    /// <summary>Closes a screen and all above it.</summary>
    public void PopDestroyUntil(enFuncName func) => PopDestroy(func, keepsIt: false);

    /// <summary>Closes all screens above one.</summary>
    public void PopDestroyUntilUnLess(enFuncName func) => PopDestroy(func, keepsIt: true);

    /// <summary>
    /// Makes way for a screen that is to be seen although it lies below others: closes the boxes over it or, where
    /// another screen hides it, the screen itself, so that it can be opened anew.
    /// </summary>
    public void Uncover(enFuncName func)
    {
        if (!isUIExist(func) || Peek()?.mFunc == func)
        {
            return;
        }

        if (!mFuncStack.TakeWhile(entry => entry.mFunc != func).Any(entry => entry.isHideBottom))
        {
            PopDestroyUntilUnLess(func);
            return;
        }

        TakeOut(func);
    }

    /// <summary>Closes a screen that has nothing more to say, and none of those that the player has opened over it.</summary>
    public void TakeOut(enFuncName func)
    {
        if (mFuncStack.FirstOrDefault(entry => entry.mFunc == func) is { } screen)
        {
            screen.mObj.DestroyNow();
            mFuncStack = new Stack<Func>(mFuncStack.Where(entry => entry != screen).Reverse());
            SetFuncActiveState();
        }
    }

    /// <summary>Closes all screens but one.</summary>
    public void KeepOnly(enFuncName func)
    {
        TellLeft();
        foreach (var entry in mFuncStack.Where(entry => entry.mFunc != func && entry.mObj.Exists()).ToList())
        {
            entry.mObj.Destroy();
        }

        mFuncStack = new Stack<Func>(mFuncStack.Where(entry => entry.mFunc == func));
        SetFuncActiveState();
    }

    /// <summary>Closes all screens at once.</summary>
    public void Clear()
    {
        mCurMaxDepth = 0;
        TellLeft();
        while (mFuncStack.TryPop(out var entry))
        {
            if (entry.mObj.Exists())
            {
                entry.mObj.DestroyNow();
            }
        }

        SetFuncActiveState();
    }

    public void Initlize() => Clear();

    public bool isUIExist(enFuncName func) => mFuncStack.Any(entry => entry.mFunc == func);

    /// <summary>The top screen, or null when none is open.</summary>
    public Func? Peek() => mFuncStack.TryPeek(out var top) ? top : null;

    /// <summary>Shows and hides the screens as those above them want it. Only the one directly above counts.</summary>
    public void SetFuncActiveState()
    {
        var top = Peek();
        var isAlone = top?.mFunc is enFuncName.enFuncName_Pimm_NewRoleComeOn or enFuncName.enFuncName_DraskRoleDetail;
        var isHidden = false;

        // Whatever is shown or hidden here may open or close screens itself.
        foreach (var entry in mFuncStack.ToArray())
        {
            entry.SetActive(isAlone ? entry == top : !isHidden);
            isHidden = entry.isHideBottom;
        }

        setMainUIState(!isAlone && !mFuncStack.Any(entry => entry.isHideBottom));
    }

    /// <summary>Has an open screen show what lies below it, or hide it again.</summary>
    public void SetHidesBottom(enFuncName func, bool isHideBottom)
    {
        if (mFuncStack.FirstOrDefault(entry => entry.mFunc == func) is { } screen)
        {
            screen.isHideBottom = isHideBottom;
            SetFuncActiveState();
        }
    }

    public void setMainUIState(bool isShow)
    {
        foreach (var listener in BottomShown)
        {
            listener(isShow);
        }
    }

    public void SetCurMaxDepth(int depth) => mCurMaxDepth = depth;

    public int GetCurMaxDepth() => mCurMaxDepth;

    /// <summary>The smallest depth of the panels shown below an object, 0 without any.</summary>
    public static int CalcDepth(SceneObject go) => go.GetAllBelow<Panel>().Select(panel => panel.Depth).DefaultIfEmpty().Min();

    /// <summary>What can be closed takes the key before this hears of it. Between two scenes nobody could be asked anything.</summary>
    protected override void EachFrame()
    {
        if (Keyboard.WasPressed(Key.Escape) && mFuncStack.Count == 0 && World.Find(UIRoots.Screens) is not null)
        {
            foreach (var listener in NothingToClose)
            {
                listener();
            }
        }
    }

    private void PopDestroy(enFuncName func, bool keepsIt)
    {
        if (mFuncStack.Count > 0 && !isUIExist(func))
        {
            Log.Warning("UI栈中不存在此UI");
        }
        else if (mFuncStack.Count > 0)
        {
            TellLeft();
            while (Peek()?.mFunc != func)
            {
                mFuncStack.Pop().mObj.Destroy();
            }

            if (!keepsIt)
            {
                mFuncStack.Pop().mObj.Destroy();
            }

            Peek()?.SetActive(true);
            TellChange(null, isPush: true);
        }

        SetFuncActiveState();
    }

    private void TellLeft()
    {
        foreach (var listener in ScreensLeft)
        {
            listener();
        }
    }

    private void TellChange(Func? oldTop, bool isPush) =>
        GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_UI_STACK_CHANGE, new EventArgs_UI_STACK_Change(oldTop, Peek(), isPush));
}
