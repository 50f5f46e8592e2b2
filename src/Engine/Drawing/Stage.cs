namespace Pimm.Engine.Drawing;

/// <summary>Everything that a picture of the world needs: who is seen and who looks.</summary>
public static class Stage
{
    private static readonly Static<State> Current = new(() => new State());

    /// <summary>The switched-on renderers, in no order.</summary>
    public static HashSet<Renderer> Renderers => Current.Value.Renderers;

    /// <summary>The switched-on cameras in the order in which they draw.</summary>
    public static IEnumerable<Camera> Cameras => Current.Value.Cameras.OrderBy(camera => camera.Depth).ThenBy(camera => camera.Serial);

    /// <summary>The light that was switched on last.</summary>
    public static Daylight Light => Lights.Count > 0 ? Lights[^1] : Current.Value.UsualLight;

    internal static List<Daylight> Lights => Current.Value.Lights;

    internal static HashSet<Camera> AllCameras => Current.Value.Cameras;

    /// <summary>At the end of each frame.</summary>
    internal static void TakePoses()
    {
        foreach (var renderer in Renderers)
        {
            renderer.Pose.Take(renderer.Object);
        }

        foreach (var camera in AllCameras)
        {
            camera.Pose.Take(camera.Object);
        }
    }

    private sealed class State
    {
        public readonly HashSet<Renderer> Renderers = [];
        public readonly HashSet<Camera> Cameras = [];
        public readonly List<Daylight> Lights = [];
        public readonly Daylight UsualLight = new();
    }
}
