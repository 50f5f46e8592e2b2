namespace Pimm.Core;

/// <summary>
/// Runs routines for code that has no scene object of its own. Their host survives all scenes, so they go on when the
/// scene changes.
/// </summary>
public static class Coroutiner
{
    private static readonly Static<CoroutinerInstance?> s_coroutinerInstance = new(() => null);

    /// <summary>Starts a routine; its first stretch runs inside this call.</summary>
    public static Routine StartCoroutine(IEnumerator<Wait> iterationResult)
    {
        if (!s_coroutinerInstance.Value.Exists())
        {
            s_coroutinerInstance.Value = new SceneObject("Coroutiner") { Keep = true }.Add<CoroutinerInstance>();
        }

        return s_coroutinerInstance.Value.Run(iterationResult);
    }

    public static void StopCoroutine(Routine? routine) => routine?.Stop();

    /// <summary>Ends every routine that runs here.</summary>
    public static void ClearCoroutine()
    {
        if (s_coroutinerInstance.Value.Exists())
        {
            s_coroutinerInstance.Value.Object.Destroy();
        }

        s_coroutinerInstance.Value = null;
    }
}

public sealed class CoroutinerInstance : Component;
