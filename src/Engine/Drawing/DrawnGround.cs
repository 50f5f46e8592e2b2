namespace Pimm.Engine.Drawing;

/// <summary>
/// Ground whose tiles are only known while the game runs. All other ground is written in templates, as <see cref="Tiles"/>, and keeps its
/// mesh for ever.
/// </summary>
public sealed class DrawnGround : Component
{
    private bool _hasChanged;

    /// <summary>One character a tile, the farthest row first: "~" is water, "_" a path, and "T" and "#" throw a shadow.</summary>
    public string Rows
    {
        get;
        set => (_hasChanged, field) = (_hasChanged || value != field, value);
    } = "";

    /// <summary>However often the tiles change in a frame, they are drawn once.</summary>
    protected internal override void FrameEnd()
    {
        if (_hasChanged)
        {
            _hasChanged = false;
            Object.Ensure<Model>().Mesh = Draw();
        }
    }

    private Mesh Draw()
    {
        var tiles = new Tiles { Rows = Rows, Tall = "T#" };
        tiles.Shapes.AddRange(
        [
            new Area { Color = Named("grass"), Checker = Named("grassDark") },
            new Area { Of = "_", Color = Named("path"), Checker = Named("pathDark") },
            new Area { Of = "~", Edge = 0.22f, Color = Named("sand") },
            new Area { Of = "~", Color = Named("wetSand") },
            new Area { Of = "~", Bank = 0.2f, Color = Named("foam") },
            new Area { Of = "~", Bank = 0.2f, Edge = 0.58f, Color = Named("shallow"), Deep = Named("deep") },
        ]);
        var mesh = new MeshBuilder();
        tiles.Build(mesh, new Paint(Color.White, new Random(1)));
        return mesh.Build("Ground");
    }

    private static Color Named(string color) => Templates.Kit.Colors[color];
}
