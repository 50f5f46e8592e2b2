namespace Pimm.Engine;

public sealed class TweenPosition : Tween<Vector3>
{
    /// <summary>Start and end are points of the world. Otherwise they count from the parent.</summary>
    public bool World { get; set; }

    private protected override Vector3 Own
    {
        get => World ? Object.Position : Object.LocalPosition;
        set
        {
            if (World)
            {
                Object.Position = value;
            }
            else
            {
                Object.LocalPosition = value;
            }
        }
    }
}

/// <summary>Turns by angles in degrees as they are written, without looking for the shortest way: -120 to -240 is a turn by 120.</summary>
public sealed class TweenRotation : Tween<Vector3>
{
    /// <summary>Start and end are angles in the world. Otherwise they count from the parent.</summary>
    public bool World { get; set; }

    private protected override Vector3 Own
    {
        get => World ? Object.Angles : Object.LocalAngles;
        set
        {
            if (World)
            {
                Object.Angles = value;
            }
            else
            {
                Object.LocalAngles = value;
            }
        }
    }
}

public sealed class TweenScale : Tween<Vector3>
{
    private protected override Vector3 Own
    {
        get => Object.LocalScale;
        set => Object.LocalScale = value;
    }
}

/// <summary>Fades the widget or renderer of its object; if it has none, all below it.</summary>
public sealed class TweenAlpha : Tween<float>
{
    private readonly List<IHasAlpha> _targets = [];

    private protected override float Own
    {
        get => Object.GetBelow<IHasAlpha>(hidden: true)?.Alpha ?? 1;
        set
        {
            foreach (var target in _targets)
            {
                target.Alpha = value;
            }
        }
    }

    private protected override void Prepare()
    {
        TweenTargets.Find(Object, _targets);
        base.Prepare();
    }
}

/// <summary>Colours the widget or renderer of its object; if it has none, all below it.</summary>
public sealed class TweenColor : Tween<Color>
{
    private readonly List<IHasColor> _targets = [];

    private protected override Color Own
    {
        get => Object.GetBelow<IHasColor>(hidden: true)?.Color ?? Color.White;
        set
        {
            foreach (var target in _targets)
            {
                target.Color = value;
            }
        }
    }

    private protected override void Prepare()
    {
        TweenTargets.Find(Object, _targets);
        base.Prepare();
    }
}

/// <summary>A number that changes by itself, from 0 to 1 unless told otherwise. Others read its value: clocks, counters.</summary>
public sealed class TweenNumber : Tween<float>
{
    public TweenNumber() => (From, To) = (0, 1);

    private protected override float Own { get; set; }
}

/// <summary>Changes the visible height of an orthographic camera.</summary>
public sealed class TweenCameraSize : Tween<float>
{
    private protected override float Own
    {
        get => Object.Get<IHasViewSize>()?.OrthographicSize ?? 0;
        set
        {
            if (Object.Has<IHasViewSize>(out var camera))
            {
                camera.OrthographicSize = value;
            }
        }
    }
}

internal static class TweenTargets
{
    /// <summary>The components of an object that have a value; if there are none, all below it.</summary>
    public static void Find<T>(SceneObject item, List<T> targets)
        where T : class
    {
        targets.Clear();
        targets.AddRange(item.Components.OfType<T>());
        if (targets.Count == 0)
        {
            targets.AddRange(item.GetAllBelow<T>(hidden: true));
        }
    }
}
