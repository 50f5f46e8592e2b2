/*
 * Holds the tree of living objects and decides when the hooks of their components run. Placing,
 * activating and adding lead to Show or SwitchedChanged, which set the flags first and call
 * Created, SwitchedOn and SwitchedOff after. Destroying only marks things as gone and puts their
 * components into Graves; their last hooks wait for CleanUp. Components that are on stand in one
 * list per kind of hook, which the CallEachFrame group goes through, and RunFirstFrames serves the
 * Newcomers before that kind of bookkeeping forgets them. All of it shares one State.
 */
using Pimm.Engine.Ui;

namespace Pimm.Engine;

/// <summary>All living objects: the roots of the loaded scenes, look-ups from there, and the end of objects.</summary>
public static class World
{
    private static readonly Static<State> Current = new(() => new State());

    internal static List<SceneObject> Roots => Current.Value.Roots;

    private static State All => Current.Value;

    /// <summary>
    /// A shown object anywhere, by name or path ("SceneRoot/TerrainRoot"). With a leading "/" the path begins at a root object.
    /// </summary>
    public static SceneObject? Find(string path)
    {
        // "SceneRoot/TerrainRoot" has its slash at 9: objects named "SceneRoot" are sought and
        // "TerrainRoot" is the rest. With "/A/B" the start is 1 and the slash 2, so "A" is sought
        // and must have no parent.
        var start = path.StartsWith('/') ? 1 : 0;
        var slash = path.IndexOf('/', start);
        var rest = slash < 0 ? "" : path[(slash + 1)..];
        SceneObject? first = null;
        foreach (var item in All.Sought.Find(path.AsSpan(start..(slash < 0 ? path.Length : slash))))
        {
            // The sought list has no order, so IsBefore picks the winner. An object whose rest of
            // the path is missing or hidden drops out here and leaves the place to another of the
            // same name.
            if ((start == 0 || item.Parent is null) && (rest.Length == 0 || item.Child(rest) is { IsShown: true })
                && (first is null || item.IsBefore(first)))
            {
                first = item;
            }
        }

        return rest.Length == 0 ? first : first?.Child(rest);
    }

    /// <summary>The first shown component of a type in all scenes.</summary>
    public static T? First<T>()
        where T : class
    {
        // The census answers without a walk when no such component lives.
        if (All.Living.HasAny<T>())
        {
            foreach (var root in Roots)
            {
                if (root.GetBelow<T>() is { } found)
                {
                    return found;
                }
            }
        }

        return null;
    }

    /// <summary>All components of a type in all scenes. Hidden ones count only if asked for.</summary>
    public static List<T> FindAll<T>(bool hidden = false)
        where T : class => All.Living.HasAny<T>() ? [.. Roots.ToArray().SelectMany(root => root.GetAllBelow<T>(hidden))] : [];

    /// <summary>An object has a new component, whether it is in the world yet or not.</summary>
    internal static void Attached(Component component)
    {
        // Serials rise in the order of attaching; RunFirstFrames settles ties with them.
        component.Serial = ++All.Serial;
        All.Living.Add(component);
    }

    internal static void Renamed(SceneObject item, string oldName)
    {
        // Only shown objects stand in Sought, and MarkGone has taken out the gone ones though
        // their IsShown stays true. The item must carry its new name already, since Add reads it.
        if (item is { IsShown: true, IsGone: false })
        {
            All.Sought.Remove(item, oldName);
            All.Sought.Add(item);
        }
    }

    /// <summary>Puts an object below another one, or at the root of the current scene.</summary>
    internal static void Place(SceneObject item, SceneObject? parent)
    {
        // A root that is placed at the root again moves to the end of the list.
        if (item.Parent is null)
        {
            Roots.Remove(item);
        }

        var before = item.Parent;
        item.SetParentOnly(parent);
        // Only roots carry a scene. One that stays a root keeps its own; one that comes from below
        // a parent has none and gets the active scene.
        item.Scene = parent is null ? item.Scene ?? Scenes.Active : null;
        if (parent is null)
        {
            Roots.Add(item);
        }

        item.ParentChanged();
        Widget.InsideChanged(before);
        Widget.InsideChanged(parent);
        if (parent is { IsGone: true })
        {
            // Whoever fills a list may have closed its screen before. Nobody would ever end what comes there.
            MarkGone(item);
            return;
        }

        // Comes after the links are set, because it reads the parent and the roots.
        UpdateShown(item);
    }

    /// <summary>Puts the root objects of a new scene into the world. They are shown together: no hook sees a half-made scene.</summary>
    internal static void PlaceRoots(IReadOnlyList<SceneObject> roots, Scene scene)
    {
        foreach (var root in roots)
        {
            root.SetParentOnly(null);
            root.Scene = scene;
            Roots.Add(root);
            root.ParentChanged();
        }

        // Inactive roots are in the world too, but stay hidden until ActiveChanged.
        Show([.. roots.Where(root => root.Active)]);
    }

    internal static void ActiveChanged(SceneObject item)
    {
        Widget.InsideChanged(item.Parent);
        UpdateShown(item);
    }

    internal static void Added(Component component)
    {
        // What is added to a destroyed object is buried at once, so that its last hook still comes
        // with the next CleanUp. On a hidden object nothing happens yet: Show creates the
        // component later.
        if (component.Object.IsGone)
        {
            Bury(component);
        }
        else if (component.Object.IsShown)
        {
            Create(component);
            SwitchedChanged(component);
        }
    }

    /// <summary>Brings the hooks in line with what component and object say now.</summary>
    internal static void SwitchedChanged(Component component)
    {
        // WasCreated is part of the condition so that SwitchedOn can't come before Created.
        // Comparing with IsOn makes repeated calls harmless: the two hooks take turns.
        var on = component is { Enabled: true, WasCreated: true, IsGone: false } && component.Object.IsShown;
        if (on == component.IsOn)
        {
            return;
        }

        // Set before the hook runs: a hook that leads back here compares with the new state and
        // doesn't start the same change again.
        component.IsOn = on;
        if (on)
        {
            All.Enter(component);
            Call(component, static component => component.SwitchedOn());
        }
        else
        {
            All.Leave(component);
            Call(component, static component => component.SwitchedOff());
        }
    }

    internal static void Destroy(SceneObject item)
    {
        if (item.IsGone)
        {
            return;
        }

        // No hook runs here. Components of the whole subtree go to the graves, and the object then
        // leaves the tree.
        MarkGone(item);
        if (item.Parent is null)
        {
            Roots.Remove(item);
        }
        else
        {
            item.LeaveParent();
            Widget.InsideChanged(item.Parent);
        }
    }

    internal static void Destroy(Component component)
    {
        if (!component.IsGone)
        {
            Bury(component);
            component.Object.Drop(component);
        }
    }

    /// <summary>Runs the last hooks of everything destroyed, and of what those hooks destroy.</summary>
    internal static void CleanUp()
    {
        var graves = All.Graves;
        // Hooks may destroy more and lengthen the list meanwhile. Counting by index reaches those
        // too, where foreach would throw.
        for (var i = 0; i < graves.Count; i++)
        {
            SayGoodbye(graves[i]);
        }

        graves.Clear();
    }

    internal static void CleanUp(EngineObject gone)
    {
        // Gives one object or component its last hooks early. The graves stay in the list, and the
        // flags in SayGoodbye keep the later CleanUp from calling them twice. FindAll makes a list
        // of its own, so graves that these hooks add wait for that later call.
        var graves = All.Graves.FindAll(component => component == gone || (gone is SceneObject item && component.Object.IsBelow(item)));
        graves.ForEach(SayGoodbye);
    }

    internal static void RunFirstFrames()
    {
        // One first frame often opens the next screen; all of them come before the picture.
        const int Rounds = 50;
        // A first frame can switch on new components, which Enter adds to Newcomers; each round
        // takes those of the round before. After 50 rounds, 0 to 49, what is left stays in the
        // list.
        for (var round = 0; All.Newcomers.Count > 0; round++)
        {
            if (round == Rounds)
            {
                Log.Warning("Objects go on creating each other in their first frame; the rest waits for the next frame");
                return;
            }

            // Copied and cleared first, since the hooks below may add to the list.
            var newcomers = All.Newcomers.ToArray();
            All.Newcomers.Clear();
            // The lower Order goes first even with a later serial; among equals the one attached
            // earlier does.
            Array.Sort(newcomers, static (a, b) => (a.Info.Order, a.Serial).CompareTo((b.Info.Order, b.Serial)));
            foreach (var component in newcomers)
            {
                // One that was switched off since is passed over and enters again when it is
                // switched on. That can also list a component twice, which HadFirstFrame catches.
                if (component is { IsOn: true, HadFirstFrame: false })
                {
                    component.HadFirstFrame = true;
                    Call(component, static component => component.FirstFrame());
                }
            }
        }
    }

    internal static void CallEachFrame() => All.Frame.CallAll();

    internal static void CallEachStep() => All.Step.CallAll();

    internal static void CallAnimate() => All.Animate.CallAll();

    internal static void CallFrameEnd() => All.End.CallAll();

    /// <summary>
    /// An exception in a hook is logged and goes no further, so the other components still get
    /// their turn. Callers set their flags before, so a failed hook isn't tried again.
    /// </summary>
    internal static void Call(Component component, Action<Component> hook)
    {
        try
        {
            hook(component);
        }
        catch (Exception exception)
        {
            Log.Error($"{component} failed", exception);
        }
    }

    private static void UpdateShown(SceneObject item)
    {
        // An active object below a hidden parent is hidden. Without a parent it must be among the
        // roots: a tree that is still being built outside the world stays hidden.
        var shown = item is { Active: true, IsGone: false } && (item.Parent?.IsShown ?? Roots.Contains(item));
        if (shown == item.IsShown)
        {
            return;
        }

        if (shown)
        {
            Show([item]);
            return;
        }

        // Hiding goes in the order flags, routines, hooks, each for the whole subtree. The
        // components are gathered beforehand, so hooks may change the tree without disturbing the
        // walk.
        var changed = new List<Component>();
        SetShown(item, shown, changed);
        changed.ForEach(static component => component.Pending?.StopRoutines());
        changed.ForEach(SwitchedChanged);
    }

    private static void Show(ReadOnlySpan<SceneObject> items)
    {
        // All flags first, then all Created, then all SwitchedOn: no hook sees a half-shown tree.
        var changed = new List<Component>();
        foreach (var item in items)
        {
            SetShown(item, true, changed);
            item.ForgetLastPicture();
        }

        changed.ForEach(Create);
        changed.ForEach(SwitchedChanged);
    }

    /// <summary>
    /// Call it only when the state really changes, or Sought would hold an object twice. Inactive
    /// children are left out: they are hidden already and stay so.
    /// </summary>
    private static void SetShown(SceneObject item, bool shown, List<Component> changed)
    {
        item.IsShown = shown;
        if (shown)
        {
            All.Sought.Add(item);
        }
        else
        {
            All.Sought.Remove(item, item.Name);
        }

        changed.AddRange(item.Components);
        foreach (var child in item.Children)
        {
            if (child.Active)
            {
                SetShown(child, shown, changed);
            }
        }
    }

    private static void Create(Component component)
    {
        // An earlier Created hook may have hidden or destroyed this object meanwhile. If it is
        // only hidden, Created comes when it is shown again.
        if (component is { WasCreated: false, IsGone: false } && component.Object.IsShown)
        {
            component.WasCreated = true;
            Call(component, static component => component.Created());
        }
    }

    private static void MarkGone(SceneObject item)
    {
        item.IsGone = true;
        if (item.IsShown)
        {
            All.Sought.Remove(item, item.Name);
        }

        foreach (var component in item.Components)
        {
            Bury(component);
        }

        foreach (var child in item.Children)
        {
            MarkGone(child);
        }
    }

    /// <summary>
    /// IsOn stays as it is, because SayGoodbye needs it to know whether SwitchedOff is still due.
    /// Leaving the hook lists ends the calls of each frame and step right away.
    /// </summary>
    private static void Bury(Component component)
    {
        component.IsGone = true;
        All.Living.Remove(component);
        component.Pending?.End();
        All.Leave(component);
        All.Graves.Add(component);
    }

    private static void SayGoodbye(Component component)
    {
        if (component.IsOn)
        {
            component.IsOn = false;
            Call(component, static component => component.SwitchedOff());
        }

        // Doesn't ask for WasCreated: a component that was never shown gets Destroyed too.
        if (!component.SaidGoodbye)
        {
            component.SaidGoodbye = true;
            Call(component, static component => component.Destroyed());
        }
    }

    private sealed class State
    {
        public readonly List<SceneObject> Roots = [];
        public readonly Census Living = new();
        public readonly SoughtNames Sought = new();
        public readonly List<Component> Graves = [];
        public readonly List<Component> Newcomers = [];
        public readonly HookList<FrameHook> Frame = new();
        public readonly HookList<StepHook> Step = new();
        public readonly HookList<AnimateHook> Animate = new();
        public readonly HookList<EndHook> End = new();
        public long Serial;

        /// <summary>
        /// Adds the component only to the lists of hooks that its Info names, so the others cost it
        /// nothing.
        /// </summary>
        public void Enter(Component component)
        {
            var hooks = component.Info.Hooks;
            if (hooks[HookKinds.Frame])
            {
                Frame.Add(component);
            }

            if (hooks[HookKinds.Step])
            {
                Step.Add(component);
            }

            if (hooks[HookKinds.Animate])
            {
                Animate.Add(component);
            }

            if (hooks[HookKinds.End])
            {
                End.Add(component);
            }

            // Being switched off and on again brings no second first frame.
            if (component is { HadFirstFrame: false, Info.HasFirstFrame: true })
            {
                Newcomers.Add(component);
            }
        }

        /// <summary>
        /// Bury calls this for components that are off as well, so they needn't be in any list.
        /// </summary>
        public void Leave(Component component)
        {
            Frame.Remove(component);
            Step.Remove(component);
            Animate.Remove(component);
            End.Remove(component);
        }
    }
}
