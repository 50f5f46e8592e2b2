using SkiaSharp;

namespace Pimm.Engine.Drawing;

/// <summary>Pixels for the graphics card: RGBA, a byte each, colours already multiplied by alpha, rows from the top.</summary>
public sealed class Bitmap(int width, int height)
{
    // What graphics cards take. Pictures also come from servers.
    private const int LargestSide = 8192;

    public int Width { get; } = width;

    public int Height { get; } = height;

    public byte[] Pixels { get; } = new byte[width * height * 4];

    /// <summary>Is also drawn much smaller than it is, so the card should keep smaller copies (mip levels).</summary>
    public bool IsDrawnSmaller { get; set; }

    /// <summary>Counts up when pixels change, so that the card gets them anew.</summary>
    public int Version { get; private set; }

    /// <summary>Reads a PNG, JPEG or WebP file. Throws <see cref="InvalidDataException"/> for anything else.</summary>
    public static Bitmap Decode(ReadOnlySpan<byte> file)
    {
        using var data = SKData.CreateCopy(file);
        using var codec = SKCodec.Create(data) ?? throw new InvalidDataException("this is no picture");
        if (codec.Info.Width > LargestSide || codec.Info.Height > LargestSide)
        {
            throw new InvalidDataException($"{codec.Info.Width} x {codec.Info.Height} pixels are too many");
        }

        var bitmap = new Bitmap(codec.Info.Width, codec.Info.Height);
        var result = codec.GetPixels(bitmap.Info, bitmap.Pixels);
        return result is SKCodecResult.Success or SKCodecResult.IncompleteInput
            ? bitmap
            : throw new InvalidDataException($"the picture is damaged ({result})");
    }

    public void Changed() => Version++;

    /// <summary>How Skia sees these pixels.</summary>
    internal SKImageInfo Info => new(Width, Height, SKColorType.Rgba8888, SKAlphaType.Premul);
}
