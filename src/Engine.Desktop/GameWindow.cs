using System.Diagnostics;
using Raylib_cs;

namespace Pimm.Engine.Desktop;

/// <summary>
/// The game's window: runs the frames of a host, draws them at the display's own rate and takes in what the player does.
/// There is one at a time, on the main thread.
/// </summary>
public sealed class GameWindow : IDisposable
{
    private readonly Host _host;
    private readonly Painter _painter;
    private readonly Quality _quality;

    public GameWindow(Host host, string title, int width = 1280, int height = 720, Quality? quality = null)
    {
        _host = host;
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        Raylib.SetConfigFlags(ConfigFlags.ResizableWindow | ConfigFlags.VSyncHint);
        Raylib.InitWindow(width, height, title);
        Raylib.SetExitKey(KeyboardKey.Null);
        _quality = quality ?? Quality.High;
        _painter = new Painter();
        TakeSize();
        host.FollowSystemClock();
    }

    /// <summary>Runs until the player closes the window or the condition no longer holds.</summary>
    public void Run(Func<bool>? goOn = null)
    {
        var last = Stopwatch.GetTimestamp();
        while (!Raylib.WindowShouldClose() && goOn?.Invoke() != false)
        {
            TakeSize();
            var now = Stopwatch.GetTimestamp();
            _host.Advance(Stopwatch.GetElapsedTime(last, now).TotalSeconds);
            last = now;
            _painter.Draw(_host.PartOfFrame, Settings.Of(_quality), Raylib.GetRenderWidth(), Raylib.GetRenderHeight());
            Raylib.SwapScreenBuffer();
            _host.PictureDrawn();
            Raylib.PollInputEvents();
        }
    }

    /// <summary>Writes what the last frame shows to a PNG file, with the smoothest edges.</summary>
    public void SavePicture(string path)
    {
        var (width, height) = (Raylib.GetRenderWidth(), Raylib.GetRenderHeight());
        using var target = Target.ForColors(width, height);
        _painter.Draw(1, Settings.Picture, width, height, target);
        Rlgl.DisableFramebuffer();
        Png.Write(path, target.Read(), width, height);
    }

    public void Dispose() => Raylib.CloseWindow();

    private static void TakeSize() => Screen.SetSize(Raylib.GetRenderWidth(), Raylib.GetRenderHeight());
}
