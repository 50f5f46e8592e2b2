using Raylib_cs;

namespace Pimm.Engine.Desktop;

/// <summary>A picture in the graphics card's memory that can be drawn to, with a depth for each pixel.</summary>
internal sealed class Target : IDisposable
{
    private const int ColorDepthStencil = 0x4500;

    private readonly uint _buffer;
    private readonly uint _depth;

    private Target(int width, int height, uint texture, uint depth)
    {
        (Width, Height, Texture, _depth) = (width, height, texture, depth);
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

    public static unsafe Target ForColors(int width, int height)
    {
        var texture = Rlgl.LoadTexture(null, width, height, PixelFormat.UncompressedR8G8B8A8, 1);
        Rlgl.TextureParameters(texture, Rlgl.TEXTURE_MIN_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
        Rlgl.TextureParameters(texture, Rlgl.TEXTURE_MAG_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
        var depth = Rlgl.LoadTextureDepth(width, height, true);
        AddStencil(depth, width, height);
        return new Target(width, height, texture, depth);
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
        var describe = (delegate* unmanaged<int, int, int, int, int, int, int, int, nint, void>)SDL.SDL3.SDL_GL_GetProcAddress("glTexImage2D");
        Rlgl.EnableTexture(texture);
        describe(Texture2D, 0, Depth16, size, size, 0, Depth, UnsignedShort, 0);
        Rlgl.DisableTexture();
    }

    /// <summary>The library makes a depth without a stencil.</summary>
    private static unsafe void AddStencil(uint depth, int width, int height)
    {
        const int Renderbuffer = 0x8D41, Depth24Stencil8 = 0x88F0;
        var bind = (delegate* unmanaged<int, uint, void>)SDL.SDL3.SDL_GL_GetProcAddress("glBindRenderbuffer");
        var describe = (delegate* unmanaged<int, int, int, int, void>)SDL.SDL3.SDL_GL_GetProcAddress("glRenderbufferStorage");
        bind(Renderbuffer, depth);
        describe(Renderbuffer, Depth24Stencil8, width, height);
        bind(Renderbuffer, 0);
    }

    /// <summary>Clears colours, depths and stencil of what is drawn to.</summary>
    public static unsafe void Clear()
    {
        ((delegate* unmanaged<int, void>)SDL.SDL3.SDL_GL_GetProcAddress("glClear"))(ColorDepthStencil);
    }

    /// <summary>What is drawn from here on goes into this picture.</summary>
    public void Begin() => Begin(Width, Height);

    /// <summary>Uses only the lower left part of the picture.</summary>
    public void Begin(int width, int height)
    {
        Rlgl.EnableFramebuffer(_buffer);
        Rlgl.Viewport(0, 0, width, height);
    }

    /// <summary>
    /// Copies colours, depths and stencil to a target of the same size, which is then drawn to. Between two of a kind the software
    /// renderer only copies memory: unlike a copy to the window, it has nothing compiled for that.
    /// </summary>
    public unsafe void CopyTo(Target other)
    {
        const uint From = 0x8CA8, To = 0x8CA9;
        const int Unchanged = 0x2600;

        // The library's own name for this call takes no arguments.
        var copy = (delegate* unmanaged<int, int, int, int, int, int, int, int, int, int, void>)SDL.SDL3.SDL_GL_GetProcAddress("glBlitFramebuffer");
        Rlgl.BindFramebuffer(From, _buffer);
        Rlgl.BindFramebuffer(To, other._buffer);
        copy(0, 0, Width, Height, 0, 0, Width, Height, ColorDepthStencil, Unchanged);
        other.Begin();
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
            Rlgl.UnloadTexture(Texture);
        }
    }
}
