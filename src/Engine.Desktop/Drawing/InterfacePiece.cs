namespace Pimm.Engine.Desktop;

/// <summary>Something of the interface that is drawn in one go: widgets, or the picture of models that stand among them.</summary>
/// <param name="First">Its first vertex among those of the whole interface.</param>
/// <param name="Models">The texture with the models; null for widgets.</param>
/// <param name="Version">Which of their pictures it is.</param>
internal readonly record struct InterfacePiece(InterfacePart Part, int First, int Count, uint? Models = null, int Version = 0)
{
    /// <summary>Whether triangles that are the same look the same.</summary>
    public bool LooksLike(in InterfacePiece other) => Part.Clip == other.Part.Clip && (Part, other.Part) switch
    {
        (InterfacePart.Triangles a, InterfacePart.Triangles b) => a.Bitmap == b.Bitmap && a.Copy == b.Copy && a.Mask == b.Mask && a.Look == b.Look,
        (InterfacePart.Models a, InterfacePart.Models b) => a.Root == b.Root,
        _ => false,
    };
}

/// <summary>A rectangle in interface units.</summary>
internal readonly record struct Area(Vector2 Low, Vector2 High)
{
    public float Size => IsEmpty ? 0 : (High.X - Low.X) * (High.Y - Low.Y);

    public bool IsEmpty => Low.X >= High.X || Low.Y >= High.Y;

    /// <summary>The rectangle around a triangle.</summary>
    public static Area Around(in InterfaceVertex a, in InterfaceVertex b, in InterfaceVertex c) => new(
        Vector2.Min(a.Position, Vector2.Min(b.Position, c.Position)), Vector2.Max(a.Position, Vector2.Max(b.Position, c.Position)));

    public bool Holds(Area other) => Vector2.Min(Low, other.Low) == Low && Vector2.Max(High, other.High) == High;

    public Area With(Area other) => new(Vector2.Min(Low, other.Low), Vector2.Max(High, other.High));

    public Area Within(ClipArea? clip) => clip is { } limits ? new(Vector2.Max(Low, limits.Low), Vector2.Min(High, limits.High)) : this;

    public bool Touches(Area other) => Low.X < other.High.X && other.Low.X < High.X && Low.Y < other.High.Y && other.Low.Y < High.Y;
}
