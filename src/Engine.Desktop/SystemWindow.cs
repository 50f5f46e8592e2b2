using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;
using SDL;
using static SDL.SDL3;

namespace Pimm.Engine.Desktop;

/// <summary>The window as the system sees it, with its place to draw and its events.</summary>
internal sealed unsafe class SystemWindow : IDisposable
{
    /// <summary>Some remote and virtual displays show any number of pictures a second, and say one or ten.</summary>
    private const float FewestPictures = 20;

    private readonly SDL_Window* _window;
    private readonly SDL_GLContextState* _context;
    private readonly SDL_Cursor* _textPointer;

    /// <summary>Where the window goes when it no longer fills the display.</summary>
    private WindowPlace _place;

    /// <param name="keepsPlace">The window comes back where the player left it.</param>
    public SystemWindow(string title, int width, int height, bool keepsPlace = false)
    {
        // Its makers leave out some processors and older Linuxes that .NET runs on.
        if (!NativeLibrary.TryLoad("raylib", typeof(Raylib).Assembly, searchPath: null, out _))
        {
            throw new NoWindowException(
                $"the library that draws is missing, isn't made for this processor ({RuntimeInformation.ProcessArchitecture}), or needs a newer system");
        }

        if (OperatingSystem.IsLinux() && Environment.GetEnvironmentVariable("WAYLAND_DISPLAY") is null)
        {
            // Looking for the other kind of display prints an error where there is none.
            SDL_SetHint(SDL_HINT_VIDEO_DRIVER, "x11");
        }

        // The click that brings the window to the front is meant for what lies under it.
        SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1");
        Check(SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO), "there is no display, or a library of the window system such as libX11 is missing");
        Check(SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MAJOR_VERSION, 3));
        Check(SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MINOR_VERSION, 3));
        Check(SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_PROFILE_MASK, (int)SDL_GLProfile.SDL_GL_CONTEXT_PROFILE_CORE));
        Check(SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_DEPTH_SIZE, 24));
        Check(SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_STENCIL_SIZE, 8));
        const SDL_WindowFlags Kind = SDL_WindowFlags.SDL_WINDOW_OPENGL | SDL_WindowFlags.SDL_WINDOW_RESIZABLE | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY;
        const string WithoutDriver = "the graphics driver lacks OpenGL 3.3, which draws the game";
        var place = keepsPlace ? WindowPlace.Read() : null;
        if (keepsPlace)
        {
            (width, height) = place is { } kept ? (kept.Width, kept.Height) : WindowPlace.FirstSize(width, height);
        }

        _window = SDL_CreateWindow(title, width, height, Kind | SDL_WindowFlags.SDL_WINDOW_HIDDEN);
        Check(_window is not null, WithoutDriver);
        _ = SDL_SetWindowMinimumSize(_window, Screen.SmallestWidth, Screen.SmallestHeight);
        _context = SDL_GL_CreateContext(_window);
        Check(_context is not null, WithoutDriver);
        GoTo(place);
        _ = SDL_ShowWindow(_window);
        _textPointer = SDL_CreateSystemCursor(SDL_SystemCursor.SDL_SYSTEM_CURSOR_TEXT);

        // Late pictures are shown at once, where the driver can do that.
        _ = SDL_GL_SetSwapInterval(-1) || SDL_GL_SetSwapInterval(1);
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        Rlgl.LoadExtensions((delegate* unmanaged[Cdecl]<byte*, nint>)&FindFunction);
        Rlgl.GlInit(width, height);
    }

    public (int Width, int Height) PixelSize
    {
        get
        {
            int width, height;
            _ = SDL_GetWindowSizeInPixels(_window, &width, &height);
            return (width, height);
        }
    }

    /// <summary>Pixels for one point of the mouse.</summary>
    public float PixelsPerPoint => SDL_GetWindowPixelDensity(_window);

    /// <summary>Has the system make letters of keys. Helpers for other scripts would else open while the player drives.</summary>
    public bool TakesText
    {
        get => SDL_TextInputActive(_window);
        set
        {
            if (value != TakesText)
            {
                _ = value ? SDL_StartTextInput(_window) : SDL_StopTextInput(_window);
            }
        }
    }

    /// <summary>Where the letters go, in points from the upper left. Proposals for Chinese ones open beside it.</summary>
    public SDL_Rect TextPlace
    {
        set
        {
            SDL_Rect before;
            if (!SDL_GetTextInputArea(_window, &before, null) || (before.x, before.y, before.w, before.h) != (value.x, value.y, value.w, value.h))
            {
                _ = SDL_SetTextInputArea(_window, &value, 0);
            }
        }
    }

    /// <summary>The mouse has the pointer that stands between letters.</summary>
    public bool PointsAtText
    {
        get;
        set
        {
            if (field != value)
            {
                field = value;
                _ = SDL_SetCursor(value ? _textPointer : SDL_GetDefaultCursor());
            }
        }
    }

    public bool IsFullScreen
    {
        get => SDL_GetWindowFlags(_window).HasFlag(SDL_WindowFlags.SDL_WINDOW_FULLSCREEN);
        set
        {
            NotePlace();
            _ = SDL_SetWindowFullscreen(_window, value);
        }
    }

    public bool IsMinimised => SDL_GetWindowFlags(_window).HasFlag(SDL_WindowFlags.SDL_WINDOW_MINIMIZED);

    /// <summary>Nobody can see it, as far as the system tells: Macs and newer Wayland desktops also do so when others cover all of it.</summary>
    public bool IsHidden => (SDL_GetWindowFlags(_window) & (SDL_WindowFlags.SDL_WINDOW_MINIMIZED | SDL_WindowFlags.SDL_WINDOW_OCCLUDED)) != 0;

    /// <summary>Whether the display stays on though nobody touches anything, which mostly keeps the computer awake, too. From the start it does.</summary>
    public static bool KeepsDisplayOn
    {
        set => _ = value ? SDL_DisableScreenSaver() : SDL_EnableScreenSaver();
    }

    /// <summary>How often the display shows a new picture.</summary>
    public float PicturesPerSecond
    {
        get
        {
            var mode = SDL_GetCurrentDisplayMode(SDL_GetDisplayForWindow(_window));
            return mode is not null && mode->refresh_rate >= FewestPictures ? mode->refresh_rate : 60;
        }
    }

    public string Clipboard
    {
        get => SDL_GetClipboardText() ?? "";
        set => SDL_SetClipboardText(value);
    }

    /// <summary>The next event; waits so long for one if there is none.</summary>
    public static bool NextEvent(out SDL_Event next, double waitSeconds = 0)
    {
        fixed (SDL_Event* place = &next)
        {
            return waitSeconds >= 0.001 ? SDL_WaitEventTimeout(place, (int)(waitSeconds * 1000)) : SDL_PollEvent(place);
        }
    }

    /// <summary>Shows a picture beside the title and among the other programs.</summary>
    public void SetIcon(Bitmap picture)
    {
        fixed (byte* pixels = picture.GetPixels())
        {
            var surface = SDL_CreateSurfaceFrom(picture.Width, picture.Height, SDL_PIXELFORMAT_RGBA32, (nint)pixels, picture.Width * 4);
            _ = SDL_SetWindowIcon(_window, surface);
            SDL_DestroySurface(surface);
        }
    }

    public void Show() => SDL_GL_SwapWindow(_window);

    /// <summary>Puts the window before all others.</summary>
    public void ComeToFront()
    {
        if (IsMinimised)
        {
            _ = SDL_RestoreWindow(_window);
        }

        _ = SDL_RaiseWindow(_window);
    }

    /// <summary>The window has another size or place, unless it fills the display.</summary>
    public void NotePlace()
    {
        var flags = SDL_GetWindowFlags(_window);
        if ((flags & (SDL_WindowFlags.SDL_WINDOW_FULLSCREEN | SDL_WindowFlags.SDL_WINDOW_MAXIMIZED | SDL_WindowFlags.SDL_WINDOW_MINIMIZED)) == 0)
        {
            int x, y, width, height;
            if (SDL_GetWindowPosition(_window, &x, &y) && SDL_GetWindowSize(_window, &width, &height))
            {
                _place = new WindowPlace(x, y, width, height, false, false);
            }
        }
    }

    /// <summary>The next window that keeps its place comes back here.</summary>
    public void KeepPlace()
    {
        NotePlace();
        if (_place.Width > 0)
        {
            (_place with { IsFullScreen = IsFullScreen, IsMaximised = SDL_GetWindowFlags(_window).HasFlag(SDL_WindowFlags.SDL_WINDOW_MAXIMIZED) }).Keep();
        }
    }

    public void Dispose()
    {
        SDL_GL_DestroyContext(_context);
        SDL_DestroyWindow(_window);
        SDL_Quit();
    }

    private void GoTo(WindowPlace? kept)
    {
        if (kept is not { } place)
        {
            return;
        }

        _place = place;
        _ = SDL_SetWindowPosition(_window, place.X, place.Y);
        if (place.IsMaximised)
        {
            _ = SDL_MaximizeWindow(_window);
        }

        if (place.IsFullScreen)
        {
            _ = SDL_SetWindowFullscreen(_window, true);
        }
    }

    /// <param name="why">What it mostly means when this fails. The system's own words come after it.</param>
    private static void Check(bool succeeded, string why = "the display can't do what the game needs")
    {
        if (!succeeded)
        {
            throw new NoWindowException($"{why} ({SDL_GetError()})");
        }
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static nint FindFunction(byte* name) => SDL_GL_GetProcAddress(name);
}
