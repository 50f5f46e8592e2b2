using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Pimm.Engine.Drawing;

/// <summary>
/// Draws a picture of the interface without a window or a graphics card: for tests, and for the gallery on machines
/// without a display. Models among the widgets stay out.
/// </summary>
public static class InterfaceRasterizer
{
    private static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear, SKMipmapMode.Linear);

    [OutlivesGame]
    private static readonly ConditionalWeakTable<Bitmap, Copy> Images = new();

    /// <summary>The picture as a PNG file, in pixels of the screen.</summary>
    public static byte[] ToPng(InterfacePicture picture, Color background)
    {
        using var bitmap = new SKBitmap(new SKImageInfo(Screen.Width, Screen.Height, SKColorType.Rgba8888, SKAlphaType.Premul));
        bitmap.Erase(ToSkia(background.ToBytes()));
        using var canvas = new SKCanvas(bitmap);
        Draw(picture, canvas, Screen.Width, Screen.Height);
        using var data = bitmap.Encode(SKEncodedImageFormat.Png, 100);
        return data.ToArray();
    }

    public static void Draw(InterfacePicture picture, SKCanvas canvas, int width, int height)
    {
        canvas.Save();
        canvas.Translate(width / 2f, height / 2f);
        canvas.Scale(height / picture.Height, -height / picture.Height);
        var vertices = CollectionsMarshal.AsSpan(picture.Vertices);
        foreach (var part in picture.Parts.OfType<InterfacePart.Triangles>())
        {
            Draw(part, vertices.Slice(part.First, part.Count), canvas);
        }

        canvas.Restore();
    }

    private static void Draw(InterfacePart.Triangles part, ReadOnlySpan<InterfaceVertex> vertices, SKCanvas canvas)
    {
        using var paint = new SKPaint { BlendMode = part.Look == InterfaceLook.Light ? SKBlendMode.Plus : SKBlendMode.SrcOver };
        using var grey = SKColorFilter.CreateColorMatrix([0.3f, 0.59f, 0.11f, 0, 0, 0.3f, 0.59f, 0.11f, 0, 0, 0.3f, 0.59f, 0.11f, 0, 0, 0, 0, 0, 1, 0]);
        if (part.Look == InterfaceLook.Grey)
        {
            paint.ColorFilter = grey;
        }

        if (part.Clip is { } clip)
        {
            canvas.Save();
            canvas.ClipRect(new SKRect(clip.Low.X, clip.Low.Y, clip.High.X, clip.High.Y));
        }

        canvas.SaveLayer(paint);
        Fill(part.Bitmap, vertices, canvas, SKBlendMode.SrcOver);
        if (part.Mask is not null)
        {
            Fill(part.Mask, vertices, canvas, SKBlendMode.DstIn);
        }

        if (part.Clip is { } soft)
        {
            Fade(canvas, soft.Low, soft.High with { Y = soft.Low.Y }, soft.Softness.Left, soft.Softness.Right);
            Fade(canvas, soft.Low, soft.High with { X = soft.Low.X }, soft.Softness.Bottom, soft.Softness.Top);
        }

        canvas.Restore();
        if (part.Clip is not null)
        {
            canvas.Restore();
        }
    }

    private static void Fill(Bitmap? bitmap, ReadOnlySpan<InterfaceVertex> vertices, SKCanvas canvas, SKBlendMode mode)
    {
        var (places, texels, colors) = (new SKPoint[vertices.Length], new SKPoint[vertices.Length], new SKColor[vertices.Length]);
        var size = bitmap is null ? Vector2.One : new Vector2(bitmap.Width, bitmap.Height);
        for (var i = 0; i < vertices.Length; i++)
        {
            var vertex = vertices[i];
            places[i] = new SKPoint(vertex.Position.X, vertex.Position.Y);
            texels[i] = new SKPoint(vertex.Texel.X * size.X, vertex.Texel.Y * size.Y);
            colors[i] = mode == SKBlendMode.DstIn ? SKColors.White : ToSkia(vertex.Color);
        }

        using var shader = bitmap is null
            ? SKShader.CreateColor(SKColors.White)
            : Copy.Of(bitmap).ToShader(SKShaderTileMode.Clamp, SKShaderTileMode.Clamp, Smooth);
        using var triangles = SKVertices.CreateCopy(SKVertexMode.Triangles, places, texels, colors);
        using var paint = new SKPaint { Shader = shader, BlendMode = mode };
        canvas.DrawVertices(triangles, SKBlendMode.Modulate, paint);
    }

    /// <summary>Softens two opposite edges of a clipped area.</summary>
    private static void Fade(SKCanvas canvas, Vector2 from, Vector2 to, float softFrom, float softTo)
    {
        var length = Vector2.Distance(from, to);
        if (softFrom + softTo <= 0 || length <= 0)
        {
            return;
        }

        using var shader = SKShader.CreateLinearGradient(
            new SKPoint(from.X, from.Y),
            new SKPoint(to.X, to.Y),
            [softFrom > 0 ? SKColors.Transparent : SKColors.White, SKColors.White, SKColors.White, softTo > 0 ? SKColors.Transparent : SKColors.White],
            [0, Math.Min(softFrom / length, 0.5f), 1 - Math.Min(softTo / length, 0.5f), 1],
            SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = shader, BlendMode = SKBlendMode.DstIn };
        canvas.DrawPaint(paint);
    }

    private static SKColor ToSkia(uint color) => new((byte)color, (byte)(color >> 8), (byte)(color >> 16), (byte)(color >> 24));

    /// <summary>Skia's own copy of a bitmap in its present version.</summary>
    private sealed class Copy(Bitmap bitmap)
    {
        private SKImage? _image;
        private int _version;

        public static SKImage Of(Bitmap bitmap) => Images.GetValue(bitmap, static bitmap => new Copy(bitmap)).Renew();

        private SKImage Renew()
        {
            if (_image is null || _version != bitmap.Version)
            {
                _version = bitmap.Version;
                _image = SKImage.FromPixelCopy(bitmap.Info, bitmap.IsWhite ? Colors(bitmap.GetPixels()) : bitmap.GetPixels());
            }

            return _image;
        }

        private static ReadOnlySpan<byte> Colors(byte[] white) => MemoryMarshal.AsBytes<uint>(Array.ConvertAll(white, static part => part * 0x01010101u));
    }
}
