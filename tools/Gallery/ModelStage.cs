using System.Numerics;
using System.Xml.Linq;
using Pimm.Engine.Drawing;

namespace Pimm.Gallery;

/// <summary>A lawn and a camera for a model that stands alone, seen as in a battle. A tile of the lawn is one unit.</summary>
internal static class ModelStage
{
    /// <summary>Turns a model's front half towards the viewer.</summary>
    public static readonly Vector3 Turn = new(0, 55, 0);

    private const float Distance = 50;
    private const float Margin = 1.25f;

    /// <summary>By their sides. The largest take longer than the models that stand on them, and a test opens them all.</summary>
    [OutlivesGame]
    private static readonly Dictionary<int, Template> Lawns = [];

    /// <summary>Turns a model and brings all of it into the picture.</summary>
    public static void Place(SceneObject model)
    {
        model.LocalAngles += Turn;
        var camera = new SceneObject("Camera") { LocalAngles = new Vector3(45, 0, 0) }.Add<Camera>();
        var toCamera = Quaternion.Inverse(camera.Object.Rotation);
        var (low, high) = (new Vector3(float.MaxValue), new Vector3(float.MinValue));
        foreach (var part in model.GetAllBelow<Model>().Where(part => part.Mesh is { Vertices.Length: > 0 }))
        {
            for (var corner = 0; corner < 8; corner++)
            {
                var side = new Vector3((corner & 1) - 0.5f, ((corner >> 1) & 1) - 0.5f, (corner >> 2) - 0.5f);
                var seen = Vector3.Transform(part.Object.ToWorld(part.Mesh!.Middle + (part.Mesh.Size * side)), toCamera);
                (low, high) = (Vector3.Min(low, seen), Vector3.Max(high, seen));
            }
        }

        if (low.X > high.X)
        {
            // Effects have no size of their own.
            (low, high) = (new Vector3(-2), new Vector3(2));
        }

        camera.OrthographicSize = Math.Max((high.Y - low.Y) / 2, (high.X - low.X) / 2 / Camera.Aspect) * Margin;
        camera.Object.Position = Vector3.Transform(((low + high) / 2) with { Z = -Distance }, camera.Object.Rotation);
        AddLawn((int)(camera.OrthographicSize * Camera.Aspect * 2) + 4);
    }

    /// <summary>A lawn of so many tiles.</summary>
    public static void AddLawn(int side)
    {
        if (!Lawns.TryGetValue(side, out var lawn))
        {
            var rows = string.Join(' ', Enumerable.Repeat(new string('.', side), side));
            lawn = Template.Read("Lawn", new XElement("MeadowGround", new XAttribute("rows", rows)), Templates.Kit, (_, fault) => Log.Error(fault));
            Lawns.Add(side, lawn);
        }

        lawn.Create();
    }
}
