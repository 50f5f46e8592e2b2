namespace Pimm.Engine.Drawing;

/// <summary>
/// The interface as it stands in this picture, as triangles in drawing order. Widgets fill it, the window draws it.
/// Positions are in the interface's own units: origin in the middle, y up, as high as <see cref="Height"/>.
/// </summary>
public sealed class InterfacePicture
{
    public List<InterfaceVertex> Vertices { get; } = [];

    public List<InterfacePart> Parts { get; } = [];

    public float Height { get; set; }

    /// <summary>A background fills the window, so nothing of the world is to be seen.</summary>
    public bool HidesWorld { get; set; }

    public void Clear()
    {
        Vertices.Clear();
        Parts.Clear();
    }
}

/// <param name="Texel">Place in the bitmap from 0 to 1, from the upper left.</param>
/// <param name="Color">RGBA, a byte each, not multiplied by alpha.</param>
public readonly record struct InterfaceVertex(Vector2 Position, Vector2 Texel, uint Color);

/// <summary>Something drawn in one go: triangles of one bitmap, or models that stand among the widgets.</summary>
public abstract record InterfacePart
{
    /// <summary>Nothing is drawn outside; null for no limit.</summary>
    public ClipArea? Clip { get; init; }

    /// <param name="First">The first vertex; every three make a triangle.</param>
    /// <param name="Bitmap">Null for plain colour.</param>
    /// <param name="Copy">Which of the bitmap's smaller copies is sharp enough, each half as large as the one before; 0 for the bitmap itself.</param>
    /// <param name="Mask">Multiplies the alpha, with the same places as the bitmap.</param>
    public sealed record Triangles(int First, int Count, Bitmap? Bitmap, int Copy, Bitmap? Mask, InterfaceLook Look) : InterfacePart;

    /// <param name="Root">All renderers on it and below it are drawn, seen straight from the front.</param>
    /// <param name="Moved">Shown so many interface units away from where they stand: in a list that follows a finger.</param>
    public sealed record Models(SceneObject Root, Color Tint, Vector2 Moved) : InterfacePart;
}

public enum InterfaceLook
{
    Normal,

    /// <summary>Without colours: something that can't be used now.</summary>
    Grey,

    /// <summary>Adds light instead of covering: shines and glows.</summary>
    Light,
}

/// <summary>A rectangle in interface units, its edges softened over some units.</summary>
public readonly record struct ClipArea(Vector2 Low, Vector2 High, Edges Softness)
{
    /// <summary>Whether a rectangle loses nothing, not even to the soft edges.</summary>
    public bool Holds(Vector2 low, Vector2 high) =>
        low.X >= Low.X + Softness.Left && low.Y >= Low.Y + Softness.Bottom && high.X <= High.X - Softness.Right && high.Y <= High.Y - Softness.Top;
}
