namespace Pimm.Core;

/// <summary>
/// The one instance of a manager, table index or screen opener. The first request adopts one that stands in a loaded
/// scene, or makes one that survives all scenes.
/// </summary>
public abstract class ZqSingleton<T> : Component
    where T : ZqSingleton<T>, new()
{
    // Scenes keep those who live. Nobody else may, or each screen would stay in memory once it has been open.
    private static readonly Static<WeakReference<T>?> Instance = new(() => null);
    private static readonly Static<WeakReference<SceneObject>?> Carrier = new(() => null);

    public static bool HasInstance() => Known.Exists();

    private static T? Known => Instance.Value?.TryGetTarget(out var instance) == true ? instance : null;

    public static T GetInstance()
    {
        if (GetInstanceWithoutCreate() is { } found)
        {
            return found;
        }

        // Its own Created may ask for the instance already, and then finds and adopts it.
        var carrier = new SceneObject(typeof(T).Name) { Keep = true };
        var made = carrier.Add<T>();
        if (World.Find("MonoSingletonRoot") is { } root)
        {
            carrier.SetParent(root, keepWorld: true);
        }

        (Carrier.Value, Instance.Value) = (new(carrier), new(made));
        return made;
    }

    /// <summary>For code that runs while everything ends: asking must not make a new one then.</summary>
    public static T? GetInstanceWithoutCreate()
    {
        var known = Known;
        if (known.Exists())
        {
            return known;
        }

        var found = World.First<T>();
        Instance.Value = found is null ? null : new(found);
        return found;
    }

    public static void DestroyInstance()
    {
        Known.IfExists()?.Object.Destroy();
        if (Carrier.Value?.TryGetTarget(out var carrier) == true && carrier.Exists())
        {
            carrier.Destroy();
        }

        (Instance.Value, Carrier.Value) = (null, null);
    }
}
