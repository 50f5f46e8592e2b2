using System.Runtime.InteropServices;
using static SDL.SDL3;

namespace Pimm.Engine.Desktop;

/// <summary>What the drawing library doesn't offer of OpenGL, or without some of its arguments. Looked up once, as soon as there is a window.</summary>
internal static unsafe class OpenGL
{
    public const uint StencilTest = 0x0B90, ReadFramebuffer = 0x8CA8, DrawFramebuffer = 0x8CA9;
    public const int Colors = 0x4000, ColorDepthStencil = 0x4500, Unchanged = 0x2600;

    public static readonly delegate* unmanaged<uint, void> Enable = (delegate* unmanaged<uint, void>)Find("glEnable");
    public static readonly delegate* unmanaged<uint, void> Disable = (delegate* unmanaged<uint, void>)Find("glDisable");
    public static readonly delegate* unmanaged<int, void> Clear = (delegate* unmanaged<int, void>)Find("glClear");
    public static readonly delegate* unmanaged<double, void> ClearDepth = (delegate* unmanaged<double, void>)Find("glClearDepth");
    public static readonly delegate* unmanaged<uint, int, uint, void> StencilFunc = (delegate* unmanaged<uint, int, uint, void>)Find("glStencilFunc");
    public static readonly delegate* unmanaged<uint, uint, uint, void> StencilOp = (delegate* unmanaged<uint, uint, uint, void>)Find("glStencilOp");

    /// <summary>Target, smaller copy, kind of texture, width, height, border (0), order and type of the pixels, the pixels.</summary>
    public static readonly delegate* unmanaged<int, int, int, int, int, int, int, int, void*, void> TexImage2D =
        (delegate* unmanaged<int, int, int, int, int, int, int, int, void*, void>)Find("glTexImage2D");

    /// <summary>Target, what to set, its values.</summary>
    public static readonly delegate* unmanaged<int, int, int*, void> TexParameteriv = (delegate* unmanaged<int, int, int*, void>)Find("glTexParameteriv");

    public static readonly delegate* unmanaged<int, uint, void> BindRenderbuffer = (delegate* unmanaged<int, uint, void>)Find("glBindRenderbuffer");
    public static readonly delegate* unmanaged<int, int, int, int, void> RenderbufferStorage =
        (delegate* unmanaged<int, int, int, int, void>)Find("glRenderbufferStorage");

    /// <summary>From (left, bottom, right, top), to, what, filter.</summary>
    public static readonly delegate* unmanaged<int, int, int, int, int, int, int, int, int, uint, void> BlitFramebuffer =
        (delegate* unmanaged<int, int, int, int, int, int, int, int, int, uint, void>)Find("glBlitFramebuffer");

    private static readonly delegate* unmanaged<uint, uint, void> ClipControl = (delegate* unmanaged<uint, uint, void>)Find("glClipControl");

    /// <summary>What draws, as the driver calls it.</summary>
    public static readonly string Renderer = NameOfRenderer();

    /// <summary>Whether this is the renderer of Linux for computers without a graphics card, and new enough to draw upside down.</summary>
    public static readonly bool IsSoftware = Renderer.Contains("llvmpipe", StringComparison.Ordinal)
        && SDL_GL_ExtensionSupported("GL_ARB_clip_control");

    /// <summary>What is drawn from here on stands on its head, or on its feet again. Only for the software renderer: others may not know how.</summary>
    public static void TurnOver(bool isTurned)
    {
        const uint LowerLeft = 0x8CA1, UpperLeft = 0x8CA2, FromMinusOne = 0x935E;
        ClipControl(isTurned ? UpperLeft : LowerLeft, FromMinusOne);
    }

    private static string NameOfRenderer()
    {
        const uint RendererName = 0x1F01;
        var name = ((delegate* unmanaged<uint, nint>)Find("glGetString"))(RendererName);
        return Marshal.PtrToStringUTF8(name) ?? "";
    }

    private static nint Find(string name) => SDL_GL_GetProcAddress(name);
}
