using System.Numerics;
using System.Runtime.InteropServices;
using Pimm.Engine;
using Pimm.Engine.Drawing;
using SkiaSharp;

namespace Pimm.Packer;

/// <summary>A model as an icon: seen from half above, in the light of the game, with the outline that all icons have.</summary>
internal sealed class ModelPicture : ArtPicture
{
    private const float Side = 96;
    private const float Line = 3.5f;
    private const int PixelsPerUnit = 3;

    // Each pixel is the mean of so many by so many.
    private const int Fineness = 2;

    private const float Pitch = 32 * MathF.PI / 180;
    private const float Yaw = 50 * MathF.PI / 180;

    private static readonly SKColor LineColor = new(0x18, 0x1E, 0x34);
    private static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear, SKMipmapMode.Linear);
    private static readonly Vector3 TowardsViewer = new(0, MathF.Sin(Pitch), -MathF.Cos(Pitch));

    private readonly SKImage _image;

    public ModelPicture(string file, string name, IEnumerable<(Mesh Mesh, Matrix4x4 Place)> parts)
        : base(file, name)
    {
        Whole = new Vector2(Side);
        var triangles = See(parts);
        if (triangles.Count == 0)
        {
            throw new ContentException(file, 1, "has no shapes to draw");
        }

        using var plain = Paint(CollectionsMarshal.AsSpan(triangles));
        _image = Outlined(plain);
    }

    public override void Draw(SKCanvas canvas) => canvas.DrawImage(_image, SKRect.Create(Side, Side), Smooth);

    public override void Dispose() => _image.Dispose();

    /// <summary>The corners of all triangles, three by three, as the viewer sees them.</summary>
    private static List<Corner> See(IEnumerable<(Mesh Mesh, Matrix4x4 Place)> parts)
    {
        var turn = Matrix4x4.CreateRotationY(Yaw);
        var corners = new List<Corner>();
        foreach (var (mesh, place) in parts)
        {
            var whole = place * turn;
            foreach (var index in mesh.Indices)
            {
                var vertex = mesh.Vertices[index];
                var at = Vector3.Transform(vertex.Position, whole);
                var color = new Vector3(vertex.Color & 255, (vertex.Color >> 8) & 255, (vertex.Color >> 16) & 255) / 255;
                corners.Add(new Corner(
                    new Vector3(at.X, (at.Y * MathF.Cos(Pitch)) + (at.Z * MathF.Sin(Pitch)), -Vector3.Dot(at, TowardsViewer)),
                    Vector3.Normalize(Vector3.TransformNormal(vertex.Normal, whole)),
                    color,
                    vertex.Glow));
            }
        }

        return corners;
    }

    private static SKImage Paint(Span<Corner> corners)
    {
        var (low, high) = (new Vector3(float.MaxValue), new Vector3(float.MinValue));
        foreach (var corner in corners)
        {
            (low, high) = (Vector3.Min(low, corner.Place), Vector3.Max(high, corner.Place));
        }

        const int Pixels = (int)Side * PixelsPerUnit * Fineness;
        var scale = (Side - (2 * Line) - 2) * PixelsPerUnit * Fineness / Math.Max(high.X - low.X, high.Y - low.Y);
        var middle = (low + high) / 2;
        var depths = new float[Pixels * Pixels];
        Array.Fill(depths, float.MaxValue);
        var colors = new uint[Pixels * Pixels];
        for (var i = 0; i < corners.Length; i += 3)
        {
            var (a, b, c) = (OnPicture(corners[i]), OnPicture(corners[i + 1]), OnPicture(corners[i + 2]));
            var area = Cross(b - a, c - a);
            if (area == 0)
            {
                continue;
            }

            var (left, right) = ((int)Math.Max(Min(a.X, b.X, c.X), 0), (int)Math.Min(-Min(-a.X, -b.X, -c.X), Pixels - 1));
            var (top, bottom) = ((int)Math.Max(Min(a.Y, b.Y, c.Y), 0), (int)Math.Min(-Min(-a.Y, -b.Y, -c.Y), Pixels - 1));
            for (var y = top; y <= bottom; y++)
            {
                for (var x = left; x <= right; x++)
                {
                    var at = new Vector2(x + 0.5f, y + 0.5f);
                    var (u, v) = (Cross(at - a, c - a) / area, Cross(b - a, at - a) / area);
                    if (u < 0 || v < 0 || u + v > 1)
                    {
                        continue;
                    }

                    var seen = Corner.Between(corners[i], corners[i + 1], corners[i + 2], u, v);
                    ref var depth = ref depths[(y * Pixels) + x];
                    if (seen.Place.Z < depth)
                    {
                        depth = seen.Place.Z;
                        colors[(y * Pixels) + x] = seen.Light();
                    }
                }
            }
        }

        return SKImage.FromPixelCopy(new SKImageInfo(Pixels, Pixels, SKColorType.Rgba8888), MemoryMarshal.AsBytes(colors.AsSpan()));

        Vector2 OnPicture(in Corner corner) =>
            new Vector2((corner.Place.X - middle.X) * scale, (middle.Y - corner.Place.Y) * scale) + new Vector2(Pixels / 2f);

        static float Min(float a, float b, float c) => Math.Min(Math.Min(a, b), c);

        static float Cross(Vector2 a, Vector2 b) => (a.X * b.Y) - (a.Y * b.X);
    }

    /// <summary>Lays the picture over its own silhouette, which sticks out all around.</summary>
    private static SKImage Outlined(SKImage plain)
    {
        const int Steps = 32;
        const int Pixels = (int)Side * PixelsPerUnit;
        using var surface = SKSurface.Create(new SKImageInfo(Pixels, Pixels, SKColorType.Rgba8888, SKAlphaType.Premul));
        var canvas = surface.Canvas;
        canvas.Scale(PixelsPerUnit);
        using var filter = SKColorFilter.CreateBlendMode(LineColor, SKBlendMode.SrcIn);
        using var paint = new SKPaint { ColorFilter = filter };
        for (var step = 0; step < Steps; step++)
        {
            var (sin, cos) = MathF.SinCos(step * MathF.Tau / Steps);
            canvas.DrawImage(plain, SKRect.Create(cos * Line, sin * Line, Side, Side), Smooth, paint);
        }

        canvas.DrawImage(plain, SKRect.Create(Side, Side), Smooth);
        return surface.Snapshot();
    }

    /// <param name="Place">To the right, up, and away from the viewer.</param>
    private readonly record struct Corner(Vector3 Place, Vector3 Normal, Vector3 Color, float Glow)
    {
        private static readonly Daylight Day = new();
        private static readonly Vector3 Sun = Vector3.Normalize(new Vector3(-0.45f, 1, -0.35f));

        public static Corner Between(in Corner a, in Corner b, in Corner c, float u, float v)
        {
            var rest = 1 - u - v;
            return new Corner(
                (a.Place * rest) + (b.Place * u) + (c.Place * v),
                (a.Normal * rest) + (b.Normal * u) + (c.Normal * v),
                (a.Color * rest) + (b.Color * u) + (c.Color * v),
                (a.Glow * rest) + (b.Glow * u) + (c.Glow * v));
        }

        /// <summary>The colour that the viewer sees. Icons are lit from the upper left, where they have their gleam.</summary>
        public uint Light()
        {
            var normal = Vector3.Normalize(Normal);
            var ambient = Vector3.Lerp(Rgb(Day.GroundColor), Rgb(Day.SkyColor), (normal.Y / 2) + 0.5f) * 0.85f;
            var sun = Rgb(Day.SunColor) * Math.Max(Vector3.Dot(normal, Sun), 0) * 0.85f;
            var lit = Vector3.Lerp(Color * (ambient + sun + new Vector3(0.2f)), Color, Glow);
            var bytes = Vector3.Clamp(lit, Vector3.Zero, Vector3.One) * 255;
            return (uint)bytes.X | ((uint)bytes.Y << 8) | ((uint)bytes.Z << 16) | 0xFF000000;
        }

        private static Vector3 Rgb(Color color) => new(color.R, color.G, color.B);
    }
}
