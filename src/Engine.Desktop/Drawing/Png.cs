using SkiaSharp;

namespace Pimm.Engine.Desktop;

internal static class Png
{
    /// <inheritdoc cref="Encode"/>
    public static void Write(string path, byte[] pixels, int width, int height)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        File.WriteAllBytes(path, Encode(pixels, width, height));
    }

    /// <param name="pixels">RGBA, rows from the bottom.</param>
    public static byte[] Encode(byte[] pixels, int width, int height)
    {
        using var bitmap = new SKBitmap(width, height, SKColorType.Rgba8888, SKAlphaType.Opaque);
        var rows = bitmap.GetPixelSpan();
        for (var row = 0; row < height; row++)
        {
            pixels.AsSpan((height - 1 - row) * width * 4, width * 4).CopyTo(rows[(row * width * 4)..]);
        }

        using var picture = bitmap.Encode(SKEncodedImageFormat.Png, 100);
        return picture.ToArray();
    }
}
