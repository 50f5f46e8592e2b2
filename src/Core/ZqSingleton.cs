namespace Pimm.Core;

/// <summary>
/// The one instance of a manager, table index or screen opener. The first request adopts one that stands in a loaded
/// scene, or makes one that survives all scenes.
/// </summary>
public abstract class ZqSingleton<T> : Component
    where T : ZqSingleton<T>, new()
{
    private static readonly Static<T?> Instance = new(() => null);
    private static readonly Static<SceneObject?> Carrier = new(() => null);

    public static bool HasInstance() => Instance.Value.Exists();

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

        Carrier.Value = carrier;
        return Instance.Value = made;
    }

    /// <summary>For code that runs while everything ends: asking must not make a new one then.</summary>
    public static T? GetInstanceWithoutCreate()
    {
        if (!Instance.Value.Exists())
        {
            Instance.Value = World.First<T>();
        }

        return Instance.Value;
    }

    public static void DestroyInstance()
    {
        if (Instance.Value.Exists())
        {
            Instance.Value.Object.Destroy();
        }

        if (Carrier.Value.Exists())
        {
            Carrier.Value.Destroy();
        }

        (Instance.Value, Carrier.Value) = (null, null);
    }
}
