using System.Numerics;
using Pimm.Engine.Drawing;
using SkiaSharp;

namespace Pimm.Packer;

/// <summary>A picture on its way into an atlas.</summary>
/// <param name="file">Its source in the repository.</param>
/// <param name="name">The sprite's name.</param>
internal abstract class ArtPicture(string file, string name) : IDisposable
{
    public string File { get; } = file;

    public string Name { get; } = name;

    /// <summary>With what lies outside the widget.</summary>
    public Vector2 Whole { get; protected init; }

    public bool IsStretched => Border != default;

    protected Edges Border { get; init; }

    protected Edges Outset { get; init; }

    /// <summary>Draws it in interface units.</summary>
    public abstract void Draw(SKCanvas canvas);

    public abstract void Dispose();

    public KeyValuePair<string, AtlasSprite> OnPage(int page, Vector2 corner, Vector2 pageSize) => KeyValuePair.Create(
        Name,
        new AtlasSprite(page, corner / pageSize, (corner + Whole) / pageSize, Whole - Outset.Size) { Border = Border, Outset = Outset });
}
