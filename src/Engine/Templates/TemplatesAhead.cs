using Pimm.Engine.Drawing;

namespace Pimm.Engine;

/// <summary>Reads templates on other threads before somebody sees them: a picture that has to read one itself is late.</summary>
public static class TemplatesAhead
{
    /// <summary>One after the other: hundreds at once would keep the system's threads from the server and its players.</summary>
    [OutlivesGame]
    private static readonly TaskScheduler OneByOne = new ConcurrentExclusiveSchedulerPair().ExclusiveScheduler;

    private static readonly Static<bool> Seen = new(() => false);

    private static readonly Static<Action<Mesh>?> Preparing = new(() => null);

    /// <summary>Somebody sees the pictures. For nobody, reading ahead would only take time.</summary>
    public static bool IsOn
    {
        get => Seen.Value;
        set => Seen.Value = value;
    }

    /// <summary>Makes what pictures need of a mesh, on any thread; null when that is left to the first picture.</summary>
    public static Action<Mesh>? PreparesMesh
    {
        get => Preparing.Value;
        set => Preparing.Value = value;
    }

    /// <summary>Something will be seen in a moment.</summary>
    public static void ReadSoon(string name)
    {
        if (IsOn)
        {
            _ = Task.Run(() => Prepare(Assets.Get<Template>(name)));
        }
    }

    /// <summary>Reads one now, on this thread, for whom it may take a while. Its meshes and textures follow later.</summary>
    public static void Read(string name)
    {
        var template = Assets.Get<Template>(name);
        _ = Task.Factory.StartNew(() => Prepare(template), CancellationToken.None, TaskCreationOptions.None, OneByOne);
    }

    private static void Prepare(Template? template)
    {
        foreach (var texture in template?.FindTextures() ?? [])
        {
            texture.GetReady();
        }

        if (PreparesMesh is { } prepare)
        {
            foreach (var (mesh, place) in template?.FindMeshes() ?? [])
            {
                prepare(place.GetDeterminant() < 0 ? mesh.InsideOut : mesh);
            }
        }
    }
}
