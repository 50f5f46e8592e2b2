using System.Runtime.CompilerServices;
using Raylib_cs;

namespace Pimm.Engine.Desktop;

/// <summary>
/// The graphics card's copy of a bitmap, which lives as long as the bitmap. What came with the game goes earlier: its pixels
/// once the card has them, and sizes that nobody has seen for a while. Another thread unpacks it anew when it is wanted again;
/// meanwhile another size stands in for it.
/// </summary>
internal sealed class GpuTexture
{
    /// <summary>Milliseconds. Screens that open grow through several sizes.</summary>
    private const int UntilPixelsGo = 3000;

    private const int UntilForgotten = 40_000;

    private const int BetweenLooks = 10_000;

    /// <summary>Bytes of pixels for which looking for them in .NET's memory is worth it.</summary>
    private const int Much = 12 << 20;

    private static readonly ConditionalWeakTable<Bitmap, Sizes> Known = new();

    private static long s_tidied;
    private static long s_looked;
    private static int s_free;

    /// <summary>Whether another size may stand in for one that isn't there. Who keeps a single picture rather waits.</summary>
    public static bool AllowsStandIns { get; set; } = true;

    private readonly uint _texture;
    private int _version;
    private bool _repeats = true;

    /// <summary>Is never forgotten, however long nobody sees it.</summary>
    private bool _stays;

    private readonly long _made = Environment.TickCount64;

    /// <summary>When it was last drawn.</summary>
    private long _drawn = Environment.TickCount64;

    private GpuTexture(Bitmap bitmap, int? copy)
    {
        _version = bitmap.Version;
        if (copy > 0)
        {
            // A window seldom needs more, and new memory takes the software renderer longer than all else here.
            var (width, height, pixels) = SizesOf(bitmap).SmallestBefore(copy.Value) is { } known
                ? SmallerCopies.Of(known.Width, known.Height, known.Pixels).ElementAt(copy.Value - known.Copy - 1)
                : SmallerCopies.Of(bitmap).ElementAt(copy.Value - 1);
            _texture = Load(width, height, pixels);
        }
        else
        {
            _texture = Load(bitmap.Width, bitmap.Height, bitmap.GetPixels(), FormatOf(bitmap));
            if (bitmap.IsWhite)
            {
                ShowWhite();
            }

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
        var sizes = SizesOf(bitmap);
        ref var place = ref sizes.Place(shown);
        if (place is null && AllowsStandIns && shown is { } wanted && !bitmap.HasPixels
            && sizes.SmallestBefore(wanted) is null && sizes.Nearest(wanted) is { } other)
        {
            sizes.Order(bitmap, wanted);
            return other.Use(bitmap, repeats);
        }

        return (place ??= new GpuTexture(bitmap, shown)).Use(bitmap, repeats);
    }

    /// <summary>Takes over what will be drawn soon.</summary>
    public static void Add(BitmapAhead ahead)
    {
        var (bitmap, sizes) = (ahead.Bitmap, SizesOf(ahead.Bitmap));
        foreach (var (copy, width, height, pixels) in ahead.Copies)
        {
            ref var place = ref sizes.Place(copy);
            place ??= new GpuTexture(bitmap.Version, copy == 0 ? Load(width, height, ahead.Pixels) : Load(width, height, pixels));

            // Also where the first screens have drawn it already.
            place._stays |= ahead.Stays;
        }

        sizes.Take(ahead);
        if (ahead.IsAwaited)
        {
            // Who grows or shrinks wants the next size in a moment.
            bitmap.PutBack(ahead.Pixels);
        }
        else
        {
            s_free += bitmap.LetGoOfPixels();
        }
    }

    /// <summary>Lets go of what hasn't been used for a while. To be called once a picture.</summary>
    public static void Tidy()
    {
        var now = Environment.TickCount64;
        if (now - s_tidied < UntilPixelsGo)
        {
            return;
        }

        s_tidied = now;
        foreach (var (bitmap, sizes) in Known)
        {
            s_free += sizes.Tidy(bitmap, now);
        }

        if (now - s_looked > BetweenLooks)
        {
            s_looked = now;
            SpareMemory.Look(own: s_free > Much);
            s_free = s_free > Much ? 0 : s_free;
        }
    }

    private static Sizes SizesOf(Bitmap bitmap) => Known.GetValue(bitmap, static _ => new Sizes());

    private static PixelFormat FormatOf(Bitmap bitmap) => bitmap.IsWhite ? PixelFormat.UncompressedGrayscale : PixelFormat.UncompressedR8G8B8A8;

    private static unsafe uint Load<T>(int width, int height, T[] pixels, PixelFormat format = PixelFormat.UncompressedR8G8B8A8)
        where T : unmanaged
    {
        fixed (T* first = pixels)
        {
            var texture = Rlgl.LoadTexture(first, width, height, format, 1);
            Rlgl.TextureParameters(texture, Rlgl.TEXTURE_MAG_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
            Rlgl.TextureParameters(texture, Rlgl.TEXTURE_MIN_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
            return texture;
        }
    }

    private uint Use(Bitmap bitmap, bool repeats)
    {
        _drawn = Environment.TickCount64;
        Update(bitmap);
        Repeat(repeats);
        return _texture;
    }

    private void Release()
    {
        GC.SuppressFinalize(this);
        Rlgl.UnloadTexture(_texture);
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
        fixed (byte* pixels = bitmap.GetPixels())
        {
            var first = pixels + row * bitmap.Width * (bitmap.IsWhite ? 1 : 4);
            Rlgl.UpdateTexture(_texture, 0, row, bitmap.Width, rows, FormatOf(bitmap), first);
        }
    }

    /// <summary>Programs read the only byte of a pixel as each of its colours, and as alpha.</summary>
    private unsafe void ShowWhite()
    {
        const int Texture2D = 0x0DE1, Swizzle = 0x8E46, Red = 0x1903;
        var colors = stackalloc int[] { Red, Red, Red, Red };
        Rlgl.EnableTexture(_texture);
        OpenGL.TexParameteriv(Texture2D, Swizzle, colors);
        Rlgl.DisableTexture();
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
        private (int Copy, int Width, int Height, uint[] Pixels)? _smallest;

        private bool _isOrdered;

        public ref GpuTexture? Place(int? copy) => ref _textures[copy ?? _textures.Length - 1];

        public (int Copy, int Width, int Height, uint[] Pixels)? SmallestBefore(int copy) => _smallest is { } known && known.Copy < copy ? known : null;

        /// <summary>The next sharper one, or else the next that isn't as sharp.</summary>
        public GpuTexture? Nearest(int copy) =>
            Array.FindLast(_textures[..copy], static texture => texture is not null) ?? Array.Find(_textures[copy..], static texture => texture is not null);

        /// <summary>Has another thread make a copy.</summary>
        public void Order(Bitmap bitmap, int copy)
        {
            if (!_isOrdered)
            {
                _isOrdered = true;
                BitmapsAhead.Order(bitmap, copy);
            }
        }

        public void Take(BitmapAhead ahead)
        {
            if (ahead.IsAwaited)
            {
                _isOrdered = false;
            }
            else if (ahead.Copies is [.., var smallest])
            {
                _smallest = smallest;
            }
        }

        /// <summary>Answers how many bytes of pixels are free now.</summary>
        public int Tidy(Bitmap bitmap, long now)
        {
            var last = Array.FindLastIndex(_textures, static texture => texture is not null);
            for (var i = 0; i <= last; i++)
            {
                // The smallest stays to stand in for the others.
                if (i < last && _textures[i] is { _stays: false } texture && now - texture._drawn > UntilForgotten)
                {
                    texture.Release();
                    _textures[i] = null;
                }
            }

            return last >= 0
                && !Array.Exists(_textures, texture => texture is not null && (now - texture._made < UntilPixelsGo || texture._version != bitmap.Version))
                ? bitmap.LetGoOfPixels()
                : 0;
        }
    }
}
