namespace Pimm.Engine;

internal static class HookKinds
{
    public const int Frame = 0;
    public const int Step = 1;
    public const int Animate = 2;
    public const int End = 3;
    public const int Count = 4;
}

internal interface IHook
{
    static abstract int Kind { get; }

    static abstract void Call(Component component);
}

/// <summary>
/// The switched-on components that want a hook, in the order of their calls. Components may come and go while the
/// list is called: who left is skipped, who is new waits for the next pass.
/// </summary>
internal sealed class HookList<THook>
    where THook : struct, IHook
{
    private const int NotHere = 0;
    private const int New = -1;
    private const int Entering = -2;

    private Component?[] _items = new Component?[64];
    private int _count;
    private bool _hasHoles;
    private readonly List<Component> _new = [];

    public void Add(Component component)
    {
        if (component.Slots[THook.Kind] == NotHere)
        {
            component.Slots[THook.Kind] = New;
            _new.Add(component);
        }
    }

    public void Remove(Component component)
    {
        // A slot is the place in the list plus one. A new component that leaves again is passed over when it would enter.
        var slot = component.Slots[THook.Kind];
        component.Slots[THook.Kind] = NotHere;
        if (slot > 0)
        {
            _items[slot - 1] = null;
            _hasHoles = true;
        }
    }

    public void CallAll()
    {
        TakeNew();
        var items = _items;
        var count = _count;
        for (var i = 0; i < count; i++)
        {
            try
            {
                for (; i < count; i++)
                {
                    if (items[i] is { } component)
                    {
                        THook.Call(component);
                    }
                }
            }
            catch (Exception exception)
            {
                Log.Error($"{items[i]?.ToString() ?? "A component that has gone"} failed", exception);
            }
        }
    }

    private void TakeNew()
    {
        if (_hasHoles)
        {
            CloseHoles();
        }

        // Who left again is passed over; who left and came back stands here twice and enters once.
        _new.RemoveAll(component =>
        {
            var enters = component.Slots[THook.Kind] == New;
            component.Slots[THook.Kind] = enters ? Entering : component.Slots[THook.Kind];
            return !enters;
        });
        if (_new.Count == 0)
        {
            return;
        }

        _new.Sort(Compare);
        if (_items.Length < _count + _new.Count)
        {
            Array.Resize(ref _items, Math.Max(_items.Length * 2, _count + _new.Count));
        }

        // From the back, so that most new components are simply appended.
        var old = _count - 1;
        var next = _new.Count - 1;
        _count += _new.Count;
        for (var place = _count - 1; next >= 0; place--)
        {
            var takesOld = old >= 0 && Compare(_items[old]!, _new[next]) > 0;
            Put(takesOld ? _items[old--]! : _new[next--], place);
        }

        _new.Clear();
    }

    private void CloseHoles()
    {
        var kept = 0;
        for (var i = 0; i < _count; i++)
        {
            if (_items[i] is { } component)
            {
                Put(component, kept++);
            }
        }

        Array.Clear(_items, kept, _count - kept);
        _count = kept;
        _hasHoles = false;
    }

    private void Put(Component component, int place)
    {
        _items[place] = component;
        component.Slots[THook.Kind] = place + 1;
    }

    private static int Compare(Component a, Component b)
    {
        var byOrder = a.Info.Order.CompareTo(b.Info.Order);
        return byOrder != 0 ? byOrder : a.Serial.CompareTo(b.Serial);
    }
}

internal readonly struct FrameHook : IHook
{
    public static int Kind => HookKinds.Frame;

    public static void Call(Component component) => component.EachFrame();
}

internal readonly struct StepHook : IHook
{
    public static int Kind => HookKinds.Step;

    public static void Call(Component component) => component.EachStep();
}

internal readonly struct AnimateHook : IHook
{
    public static int Kind => HookKinds.Animate;

    public static void Call(Component component) => component.Animate();
}

internal readonly struct EndHook : IHook
{
    public static int Kind => HookKinds.End;

    public static void Call(Component component) => component.FrameEnd();
}
