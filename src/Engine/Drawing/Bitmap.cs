namespace Pimm.Engine.Drawing;

/// <summary>Pixels for the graphics card: RGBA, a byte each, colours already multiplied by alpha, rows from the top.</summary>
public sealed class Bitmap(int width, int height)
{
    public int Width { get; } = width;

    public int Height { get; } = height;

    public byte[] Pixels { get; } = new byte[width * height * 4];

    /// <summary>Counts up when pixels change, so that the card gets them anew.</summary>
    public int Version { get; private set; }

    public void Changed() => Version++;
}
