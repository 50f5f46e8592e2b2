using Raylib_cs;

namespace Pimm.Engine.Desktop;

/// <summary>A picture in the graphics card's memory that can be drawn to, with a depth for each pixel.</summary>
internal sealed class Target : IDisposable
{
    /// <summary>Of the window or picture that is drawn to, when it stands on its head; else 0.</summary>
    private static int _turnedHeight;

    private readonly uint _buffer;
    private readonly uint _depth;
    private readonly bool _isTurned;

    private Target(int width, int height, uint texture, uint depth, bool isTurned = false)
    {
        (Width, Height, Texture, _depth, _isTurned) = (width, height, texture, depth, isTurned);
        _buffer = Rlgl.LoadFramebuffer();
        if (texture != 0)
        {
            Rlgl.FramebufferAttach(_buffer, texture, FramebufferAttachType.ColorChannel0, FramebufferAttachTextureType.Texture2D, 0);
        }

        var kind = texture == 0 ? FramebufferAttachTextureType.Texture2D : FramebufferAttachTextureType.Renderbuffer;
        Rlgl.FramebufferAttach(_buffer, depth, FramebufferAttachType.Depth, kind, 0);
        if (texture != 0)
        {
            Rlgl.FramebufferAttach(_buffer, depth, FramebufferAttachType.Stencil, kind, 0);
        }
    }

    public int Width { get; }

    public int Height { get; }

    /// <summary>The colours; of a depth map the depths.</summary>
    public uint Texture { get; private init; }

    public static Target ForColors(int width, int height) => Make(width, height, isForWindow: false);

    /// <summary>
    /// One that goes to the window as a whole. The software renderer keeps windows upside down and blue before red. What is drawn in
    /// the same way is only moved in memory then, in a twentieth of the time that any other copy takes.
    /// </summary>
    public static Target ForWindow(int width, int height) => Make(width, height, isForWindow: true);

    private static unsafe Target Make(int width, int height, bool isForWindow)
    {
        var isTurned = isForWindow && OpenGL.IsSoftware;
        var texture = Rlgl.LoadTexture(null, width, height, PixelFormat.UncompressedR8G8B8A8, 1);
        if (isTurned)
        {
            PutBlueFirst(texture, width, height);
        }

        Rlgl.TextureParameters(texture, Rlgl.TEXTURE_MIN_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
        Rlgl.TextureParameters(texture, Rlgl.TEXTURE_MAG_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
        var depth = Rlgl.LoadTextureDepth(width, height, true);
        AddStencil(depth, width, height);
        return new Target(width, height, texture, depth, isTurned);
    }

    public static Target ForDepth(int size)
    {
        var depth = Rlgl.LoadTextureDepth(size, size, false);
        UseShortDepths(depth, size);
        return new Target(size, size, 0, depth) { Texture = depth };
    }

    /// <summary>
    /// The library makes depths of 24 bits. 16 are enough for shadows, and looking for them in half as much memory takes less
    /// time, above all without a graphics card.
    /// </summary>
    private static unsafe void UseShortDepths(uint texture, int size)
    {
        const int Texture2D = 0x0DE1, Depth = 0x1902, Depth16 = 0x81A5, UnsignedShort = 0x1403;
        Rlgl.EnableTexture(texture);
        OpenGL.TexImage2D(Texture2D, 0, Depth16, size, size, 0, Depth, UnsignedShort, null);
        Rlgl.DisableTexture();
    }

    /// <summary>The software renderer keeps a texture that was drawn with until another takes its place, which may be never.</summary>
    private static unsafe void Empty(uint texture)
    {
        const int Texture2D = 0x0DE1, Rgba = 0x1908, UnsignedByte = 0x1401;
        Rlgl.EnableTexture(texture);
        OpenGL.TexImage2D(Texture2D, 0, Rgba, 1, 1, 0, Rgba, UnsignedByte, null);
        Rlgl.DisableTexture();
    }

    private static unsafe void PutBlueFirst(uint texture, int width, int height)
    {
        const int Texture2D = 0x0DE1, Rgba = 0x1908, Bgra = 0x80E1, UnsignedByte = 0x1401;
        Rlgl.EnableTexture(texture);
        OpenGL.TexImage2D(Texture2D, 0, Rgba, width, height, 0, Bgra, UnsignedByte, null);
        Rlgl.DisableTexture();
    }

    /// <summary>The library makes a depth without a stencil.</summary>
    private static unsafe void AddStencil(uint depth, int width, int height)
    {
        const int Renderbuffer = 0x8D41, Depth24Stencil8 = 0x88F0;
        OpenGL.BindRenderbuffer(Renderbuffer, depth);
        OpenGL.RenderbufferStorage(Renderbuffer, Depth24Stencil8, width, height);
        OpenGL.BindRenderbuffer(Renderbuffer, 0);
    }

    /// <summary>Clears colours, depths and stencil of what is drawn to.</summary>
    public static unsafe void Clear() => OpenGL.Clear(OpenGL.ColorDepthStencil);

    /// <summary>What is drawn from here on goes into the window.</summary>
    public static void BeginWindow(int width, int height)
    {
        Rlgl.DisableFramebuffer();
        Rlgl.Viewport(0, 0, width, height);
        TurnOver(0);
    }

    /// <summary>Nothing is drawn outside of a rectangle from here on, until the library's scissor test is switched off.</summary>
    /// <param name="area">In whole pixels from the lower left.</param>
    public static void Limit(Area area)
    {
        var low = _turnedHeight > 0 ? _turnedHeight - area.High.Y : area.Low.Y;
        Rlgl.EnableScissorTest();
        Rlgl.Scissor((int)area.Low.X, (int)low, (int)(area.High.X - area.Low.X), (int)(area.High.Y - area.Low.Y));
    }

    /// <summary>What is drawn from here on goes into this picture.</summary>
    public void Begin() => Begin(Width, Height);

    /// <summary>Uses only the lower left part of the picture.</summary>
    public void Begin(int width, int height)
    {
        Rlgl.EnableFramebuffer(_buffer);
        Rlgl.Viewport(0, 0, width, height);
        TurnOver(_isTurned ? height : 0);
    }

    /// <summary>
    /// Copies colours, depths and stencil to a target of the same kind and size, which is then drawn to. The software renderer only
    /// copies memory for that: unlike a copy between two kinds, it has nothing compiled.
    /// </summary>
    public void CopyTo(Target other)
    {
        CopyTo(other._buffer, OpenGL.ColorDepthStencil, isTurned: false);
        other.Begin();
    }

    /// <summary>Copies the colours to the window, if that takes no time worth speaking of; else false.</summary>
    public bool MoveToWindow()
    {
        if (_isTurned)
        {
            CopyTo(0, OpenGL.Colors, isTurned: true);
            BeginWindow(Width, Height);
        }

        return _isTurned;
    }

    private unsafe void CopyTo(uint buffer, int what, bool isTurned)
    {
        Rlgl.BindFramebuffer(OpenGL.ReadFramebuffer, _buffer);
        Rlgl.BindFramebuffer(OpenGL.DrawFramebuffer, buffer);
        var (low, high) = isTurned ? (Height, 0) : (0, Height);
        OpenGL.BlitFramebuffer(0, 0, Width, Height, 0, low, Width, high, what, OpenGL.Unchanged);
    }

    private static void TurnOver(int height)
    {
        if (height > 0 != _turnedHeight > 0)
        {
            OpenGL.TurnOver(height > 0);
        }

        _turnedHeight = height;
    }

    /// <summary>Smaller copies of the picture: shown at less than half its size, it would lose thin lines without them.</summary>
    public unsafe void MakeSmallerCopies()
    {
        int copies;
        Rlgl.GenTextureMipmaps(Texture, Width, Height, PixelFormat.UncompressedR8G8B8A8, &copies);
        Rlgl.TextureParameters(Texture, Rlgl.TEXTURE_MIN_FILTER, Rlgl.TEXTURE_FILTER_MIP_LINEAR);
    }

    /// <summary>RGBA, rows from the bottom.</summary>
    public unsafe byte[] Read()
    {
        var pixels = Rlgl.ReadTexturePixels(Texture, Width, Height, PixelFormat.UncompressedR8G8B8A8);
        var copy = new ReadOnlySpan<byte>(pixels, Width * Height * 4).ToArray();
        Raylib.MemFree(pixels);
        return copy;
    }

    public void Dispose()
    {
        // The library releases the depth together with the buffer.
        Rlgl.UnloadFramebuffer(_buffer);
        if (_depth != Texture)
        {
            Empty(Texture);
            Rlgl.UnloadTexture(Texture);
        }
    }
}
