using Pimm.Engine.Drawing;

namespace Pimm.Engine;

/// <summary>Reads templates on other threads before somebody sees them: a picture that has to read one itself is late.</summary>
public static class TemplatesAhead
{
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
            _ = Task.Run(() => Read(name));
        }
    }

    /// <summary>Reads one now, on this thread.</summary>
    public static void Read(string name)
    {
        if (Assets.Get<Template>(name) is { } template && PreparesMesh is { } prepare)
        {
            // Beside the reading, for which others may wait more.
            _ = Task.Run(() => PrepareMeshes(template, prepare));
        }
    }

    private static void PrepareMeshes(Template template, Action<Mesh> prepare)
    {
        foreach (var (mesh, place) in template.FindMeshes())
        {
            prepare(place.GetDeterminant() < 0 ? mesh.InsideOut : mesh);
        }
    }
}
