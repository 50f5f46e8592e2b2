using SkiaSharp;

namespace Pimm.Engine.Drawing;

/// <summary>Pixels for the graphics card: RGBA, a byte each, colours already multiplied by alpha, rows from the top.</summary>
/// <param name="isWhite">All is white, more or less of it, so that one byte for each pixel is enough: letters.</param>
public sealed class Bitmap(int width, int height, bool isWhite = false)
{
    // What graphics cards take. Pictures also come from servers.
    private const int LargestSide = 8192;

    private const int RowsPerBand = 32;

    /// <summary>The version in which each band of rows last changed.</summary>
    private readonly int[] _bands = new int[(height + RowsPerBand - 1) / RowsPerBand];

    private ReadOnlyMemory<byte> _file;
    private volatile byte[]? _pixels = new byte[width * height * (isWhite ? 1 : 4)];

    public int Width { get; } = width;

    public int Height { get; } = height;

    public bool IsWhite { get; } = isWhite;

    public bool HasPixels => _pixels is not null;

    /// <summary>It came with the game, so its pixels can be unpacked anew.</summary>
    public bool IsPacked => !_file.IsEmpty;

    /// <summary>Nobody changes it any more, or asks for its pixels once the card has them.</summary>
    public bool IsFinished { get; set; }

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
        var result = codec.GetPixels(bitmap.Info, bitmap.GetPixels());
        return result is SKCodecResult.Success or SKCodecResult.IncompleteInput
            ? bitmap
            : throw new InvalidDataException($"the picture is damaged ({result})");
    }

    /// <summary>Reads a file that stays at hand, so that nobody has to keep the pixels.</summary>
    public static Bitmap Unpack(ReadOnlyMemory<byte> file)
    {
        var bitmap = Decode(file.Span);
        bitmap._file = file;
        return bitmap;
    }

    /// <summary>Unpacks them anew if somebody has let go of them, which may take longer than a picture: ask <see cref="HasPixels"/>.</summary>
    public byte[] GetPixels() => _pixels ??= UnpackAgain();

    /// <summary>Another thread has unpacked them anew.</summary>
    public void PutBack(byte[] pixels) => _pixels ??= pixels;

    /// <summary>The graphics card has the pixels, which take ten times as much as the file. Answers how many bytes are free now.</summary>
    public int LetGoOfPixels()
    {
        var size = _pixels is { } pixels && (IsPacked || IsFinished) ? pixels.Length : 0;
        _pixels = size > 0 ? null : _pixels;
        return size;
    }

    /// <summary>Only some rows have changed.</summary>
    public void Changed(int firstRow, int rows)
    {
        Version++;
        _bands.AsSpan(firstRow / RowsPerBand, (firstRow + rows - 1) / RowsPerBand - firstRow / RowsPerBand + 1).Fill(Version);
    }

    /// <summary>The rows that may differ from an earlier version.</summary>
    public (int First, int Count) RowsChangedSince(int version)
    {
        var first = Array.FindIndex(_bands, changed => changed > version) * RowsPerBand;
        var end = (Array.FindLastIndex(_bands, changed => changed > version) + 1) * RowsPerBand;
        return end == 0 ? (0, 0) : (first, Math.Min(end, Height) - first);
    }

    /// <summary>How Skia sees these pixels.</summary>
    internal SKImageInfo Info => new(Width, Height, SKColorType.Rgba8888, SKAlphaType.Premul);

    /// <summary>For another thread, which hands them over when they are wanted.</summary>
    internal byte[] UnpackAgain() => Decode(_file.Span).GetPixels();
}
