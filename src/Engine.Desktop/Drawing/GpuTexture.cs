using System.Runtime.CompilerServices;
using Raylib_cs;

namespace Pimm.Engine.Desktop;

/// <summary>The graphics card's copy of a bitmap, which lives as long as the bitmap.</summary>
internal sealed class GpuTexture
{
    private static readonly ConditionalWeakTable<Bitmap, GpuTexture> Known = new();

    private readonly uint _texture;
    private int _version;
    private bool _repeats = true;
    private int? _copy;

    private unsafe GpuTexture(Bitmap bitmap)
    {
        fixed (byte* pixels = bitmap.Pixels)
        {
            _texture = Rlgl.LoadTexture(pixels, bitmap.Width, bitmap.Height, PixelFormat.UncompressedR8G8B8A8, 1);
        }

        Rlgl.TextureParameters(_texture, Rlgl.TEXTURE_MAG_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
        Rlgl.TextureParameters(_texture, Rlgl.TEXTURE_MIN_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
        if (bitmap.IsDrawnSmaller)
        {
            AddSmallerCopies(bitmap);
        }

        _version = bitmap.Version;
    }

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

        var known = Known.GetValue(bitmap, static bitmap => new GpuTexture(bitmap));
        known.Update(bitmap);
        known.Repeat(repeats);
        known.Choose(bitmap.IsDrawnSmaller ? copy : null);
        return known._texture;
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

    private unsafe void Choose(int? copy)
    {
        if (_copy == copy)
        {
            return;
        }

        _copy = copy;
        const int Texture2D = 0x0DE1, BaseLevel = 0x813C, MaxLevel = 0x813D, All = 1000;
        var set = (delegate* unmanaged<int, int, int, void>)SDL.SDL3.SDL_GL_GetProcAddress("glTexParameteri");
        Rlgl.TextureParameters(_texture, Rlgl.TEXTURE_MIN_FILTER, copy is null ? Rlgl.TEXTURE_FILTER_LINEAR_MIP_NEAREST : Rlgl.TEXTURE_FILTER_LINEAR);
        Rlgl.EnableTexture(_texture);
        set(Texture2D, BaseLevel, copy ?? 0);
        set(Texture2D, MaxLevel, copy ?? All);
        Rlgl.DisableTexture();
    }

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

    /// <summary>Pictures that are drawn smaller never change, so this comes once.</summary>
    private unsafe void AddSmallerCopies(Bitmap bitmap)
    {
        const int Texture2D = 0x0DE1, Rgba8 = 0x8058, Rgba = 0x1908, UnsignedByte = 0x1401;
        var add = (delegate* unmanaged<int, int, int, int, int, int, int, int, byte*, void>)SDL.SDL3.SDL_GL_GetProcAddress("glTexImage2D");
        var copy = 0;
        Rlgl.EnableTexture(_texture);
        SmallerCopies.Make(bitmap.Pixels, bitmap.Width, bitmap.Height, (width, height, pixels) =>
        {
            fixed (byte* first = pixels)
            {
                add(Texture2D, ++copy, Rgba8, width, height, 0, Rgba, UnsignedByte, first);
            }
        });
        Rlgl.DisableTexture();
        Rlgl.TextureParameters(_texture, Rlgl.TEXTURE_MIN_FILTER, Rlgl.TEXTURE_FILTER_LINEAR_MIP_NEAREST);
    }
}
