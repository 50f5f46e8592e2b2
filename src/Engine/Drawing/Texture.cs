using System.Runtime.InteropServices;
using Pimm.Engine.Ui;

namespace Pimm.Engine.Drawing;

/// <summary>One large picture: a background, a portrait, something downloaded. Small ones are sprites of an <see cref="Atlas"/>.</summary>
public sealed class Texture : Asset, IPackedAsset<Texture>
{
    /// <summary>Packed textures have this many pixels for each unit of their size, so that they are sharp in large windows too.</summary>
    public const int Density = 2;

    private int _isAhead;

    private Texture(string name, Bitmap bitmap, int density)
    {
        (Name, Bitmap) = (name, bitmap);
        Size = new Vector2(bitmap.Width, bitmap.Height) / density;
        bitmap.IsDrawnSmaller = true;
        IsOpaque = !MemoryMarshal.Cast<byte, uint>(bitmap.GetPixels()).ContainsAnyInRange(0u, 0xFEFFFFFFu);
    }

    public static string Folder => "textures";

    public static bool IsLarge => true;

    public Bitmap Bitmap { get; }

    /// <summary>The natural size in interface units.</summary>
    public Vector2 Size { get; }

    /// <summary>A PNG, JPEG or WebP file that didn't come with the game; its pixels are units. Null if it is none, and the log says so.</summary>
    public static Texture? FromDownload(string name, ReadOnlySpan<byte> file)
    {
        try
        {
            return new Texture(name, Bitmap.Decode(file), density: 1);
        }
        catch (InvalidDataException exception)
        {
            Log.Warning($"{name} can't be shown: {exception.Message}");
            return null;
        }
    }

    /// <summary>Nothing shines through it.</summary>
    internal bool IsOpaque { get; }

    static Texture IPackedAsset<Texture>.Read(string name, ReadOnlyMemory<byte> data) => new(name, Bitmap.Unpack(data), Density);

    /// <summary>Has the card take it before it is seen for the first time. Any thread may call this but the one that draws.</summary>
    internal void GetReady()
    {
        if (Interlocked.Exchange(ref _isAhead, 1) == 0)
        {
            // Small ones are shown in their own size, backgrounds as large as the window.
            var (natural, whole) = (Density / Interface.PixelsPerUnit, Math.Max(Bitmap.Width / (float)Screen.Width, Bitmap.Height / (float)Screen.Height));
            BitmapsAhead.Add(Bitmap, Math.Min(natural, whole), stays: false);
        }
    }
}
