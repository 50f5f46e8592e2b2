using System.Runtime.CompilerServices;
using Raylib_cs;

namespace Pimm.Engine.Desktop;

/// <summary>The graphics card's copy of a bitmap, which lives as long as the bitmap.</summary>
internal sealed class GpuTexture
{
    private static readonly ConditionalWeakTable<Bitmap, Sizes> Known = new();

    private readonly uint _texture;
    private int _version;
    private bool _repeats = true;

    private GpuTexture(Bitmap bitmap, int? copy)
    {
        _version = bitmap.Version;
        if (copy > 0)
        {
            // A window seldom needs more, and new memory takes the software renderer longer than all else here.
            var (width, height, pixels) = SizesOf(bitmap).Smallest is { } known && known.Copy < copy
                ? SmallerCopies.Of(known.Width, known.Height, known.Pixels).ElementAt(copy.Value - known.Copy - 1)
                : SmallerCopies.Of(bitmap).ElementAt(copy.Value - 1);
            _texture = Load(width, height, pixels);
        }
        else
        {
            _texture = Load(bitmap.Width, bitmap.Height, bitmap.Pixels);
            if (copy is null)
            {
                AddSmallerCopies(bitmap);
            }
        }
    }

    private GpuTexture(int version, uint texture) => (_version, _texture) = (version, texture);

    ~GpuTexture() => Released.Enqueue(() => Rlgl.UnloadTexture(_texture));

    /// <summary>The texture of a bitmap with its present pixels; plain white for none.</summary>
    /// <param name="repeats">Goes on beyond its edges: water, chains. Otherwise one edge would shine through at the opposite one.</param>
    /// <param name="copy">Shows that one of its smaller copies; null to let the card choose at each pixel, which takes it as long as all else.</param>
    public static uint Of(Bitmap? bitmap, bool repeats = false, int? copy = null)
    {
        if (bitmap is null)
        {
            return Rlgl.GetTextureIdDefault();
        }

        var shown = bitmap.IsDrawnSmaller ? copy : 0;
        ref var known = ref SizesOf(bitmap).Place(shown);
        known ??= new GpuTexture(bitmap, shown);
        known.Update(bitmap);
        known.Repeat(repeats);
        return known._texture;
    }

    /// <summary>Takes over what will be drawn soon.</summary>
    public static void Add(BitmapAhead ahead)
    {
        var (bitmap, sizes) = (ahead.Bitmap, SizesOf(ahead.Bitmap));
        foreach (var (copy, width, height, pixels) in ahead.Copies)
        {
            sizes.Place(copy) ??= copy == 0 ? new GpuTexture(bitmap, copy) : new GpuTexture(bitmap.Version, Load(width, height, pixels));
        }

        if (ahead.Copies is [.., var smallest])
        {
            sizes.Smallest = smallest;
        }
    }

    private static Sizes SizesOf(Bitmap bitmap) => Known.GetValue(bitmap, static _ => new Sizes());

    private static unsafe uint Load<T>(int width, int height, T[] pixels)
        where T : unmanaged
    {
        fixed (T* first = pixels)
        {
            var texture = Rlgl.LoadTexture(first, width, height, PixelFormat.UncompressedR8G8B8A8, 1);
            Rlgl.TextureParameters(texture, Rlgl.TEXTURE_MAG_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
            Rlgl.TextureParameters(texture, Rlgl.TEXTURE_MIN_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
            return texture;
        }
    }

    private void Repeat(bool repeats)
    {
        if (_repeats != repeats)
        {
            _repeats = repeats;
            var wrap = repeats ? Rlgl.TEXTURE_WRAP_REPEAT : Rlgl.TEXTURE_WRAP_CLAMP;
            Rlgl.TextureParameters(_texture, Rlgl.TEXTURE_WRAP_S, wrap);
            Rlgl.TextureParameters(_texture, Rlgl.TEXTURE_WRAP_T, wrap);
        }
    }

    /// <summary>Only letters and the like change, which have no smaller copies.</summary>
    private unsafe void Update(Bitmap bitmap)
    {
        if (_version == bitmap.Version)
        {
            return;
        }

        var (row, rows) = bitmap.RowsChangedSince(_version);
        _version = bitmap.Version;
        fixed (byte* pixels = bitmap.Pixels)
        {
            var first = pixels + row * bitmap.Width * 4;
            Rlgl.UpdateTexture(_texture, 0, row, bitmap.Width, rows, PixelFormat.UncompressedR8G8B8A8, first);
        }
    }

    private unsafe void AddSmallerCopies(Bitmap bitmap)
    {
        const int Texture2D = 0x0DE1, Rgba8 = 0x8058, Rgba = 0x1908, UnsignedByte = 0x1401;
        var copy = 0;
        Rlgl.EnableTexture(_texture);
        foreach (var (width, height, pixels) in SmallerCopies.Of(bitmap))
        {
            fixed (uint* first = pixels)
            {
                OpenGL.TexImage2D(Texture2D, ++copy, Rgba8, width, height, 0, Rgba, UnsignedByte, first);
            }
        }

        Rlgl.DisableTexture();
        Rlgl.TextureParameters(_texture, Rlgl.TEXTURE_MIN_FILTER, Rlgl.TEXTURE_FILTER_LINEAR_MIP_NEAREST);
    }

    /// <summary>What the card has of a bitmap.</summary>
    private sealed class Sizes
    {
        /// <summary>The bitmap as it is, then the smaller copies that are shown by themselves, then all of them in one texture.</summary>
        private readonly GpuTexture?[] _textures = new GpuTexture?[16];

        /// <summary>Still smaller ones are quickly made of this: screens that open grow from a dot.</summary>
        public (int Copy, int Width, int Height, uint[] Pixels)? Smallest;

        public ref GpuTexture? Place(int? copy) => ref _textures[copy ?? _textures.Length - 1];
    }
}
