/*
 * Parses an SVG twice: as XML for its size and edges, then with Svg.Skia for the drawing. Both
 * happen in the constructor, so a bad attribute throws there, before Draw is ever called.
 */
using System.Globalization;
using System.Numerics;
using System.Xml.Linq;
using Pimm.Engine;
using Pimm.Engine.Drawing;
using SkiaSharp;
using Svg.Skia;

namespace Pimm.Packer;

internal sealed class SvgPicture : ArtPicture
{
    private readonly SKSvg _svg = new();

    public SvgPicture(string file, byte[] svg)
        : base(file, Path.GetFileNameWithoutExtension(file))
    {
        var root = XmlText.Parse(file, svg);
        Whole = new Vector2(ReadLength(root, "width"), ReadLength(root, "height"));
        Border = ReadEdges(root, "data-border");
        Outset = ReadEdges(root, "data-outset");
        if (_svg.Load(new MemoryStream(svg)) is null)
        {
            throw new ContentException(file, 1, "can't be drawn");
        }
    }

    /// <summary>
    /// Draws in the picture's own units, so the caller scales the canvas first: a width of 64 on a
    /// side of 256 needs 4.
    /// </summary>
    public override void Draw(SKCanvas canvas) => canvas.DrawPicture(_svg.Picture);

    public override void Dispose() => _svg.Dispose();

    /// <summary>
    /// A missing attribute, "64px", "0" and "NaN" all throw. ProgramIcon divides by the width, so
    /// it must stay above zero.
    /// </summary>
    private float ReadLength(XElement root, string name) =>
        float.TryParse((string?)root.Attribute(name), NumberStyles.Float, CultureInfo.InvariantCulture, out var length) && length is > 0 and < 10_000
            ? length
            : throw new ContentException(File, 1, $"needs a {name} in units, a plain number");

    /// <summary>
    /// Only a missing attribute gives the default; an empty one still has to parse.
    /// </summary>
    private Edges ReadEdges(XElement root, string name) => (string?)root.Attribute(name) is not { } text ? default
        : Edges.TryParse(text, null, out var edges) ? edges
        : throw new ContentException(File, 1, $"{name}=\"{text}\" is no row of 1, 2 or 4 numbers");
}
