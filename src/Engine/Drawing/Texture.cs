using System.Runtime.InteropServices;

namespace Pimm.Engine.Drawing;

/// <summary>One large picture: a background, a portrait, something downloaded. Small ones are sprites of an <see cref="Atlas"/>.</summary>
public sealed class Texture : Asset, IPackedAsset<Texture>
{
    /// <summary>Packed textures have this many pixels for each unit of their size, so that they are sharp in large windows too.</summary>
    public const int Density = 2;

    private bool? _isOpaque;

    private Texture(string name, Bitmap bitmap, int density)
    {
        (Name, Bitmap) = (name, bitmap);
        Size = new Vector2(bitmap.Width, bitmap.Height) / density;
        bitmap.IsDrawnSmaller = true;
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
    internal bool IsOpaque => _isOpaque ??= !MemoryMarshal.Cast<byte, uint>(Bitmap.Pixels).ContainsAnyInRange(0u, 0xFEFFFFFFu);

    static Texture IPackedAsset<Texture>.Read(string name, ReadOnlyMemory<byte> data) => new(name, Bitmap.Decode(data.Span), Density);
}
