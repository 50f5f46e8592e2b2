using SkiaSharp;

namespace Pimm.Engine.Desktop;

internal static class Png
{
    /// <param name="pixels">RGBA, rows from the bottom.</param>
    public static void Write(string path, byte[] pixels, int width, int height)
    {
        using var bitmap = new SKBitmap(width, height, SKColorType.Rgba8888, SKAlphaType.Opaque);
        var rows = bitmap.GetPixelSpan();
        for (var row = 0; row < height; row++)
        {
            pixels.AsSpan((height - 1 - row) * width * 4, width * 4).CopyTo(rows[(row * width * 4)..]);
        }

        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        using var file = File.Create(path);
        bitmap.Encode(file, SKEncodedImageFormat.Png, 100);
    }
}
