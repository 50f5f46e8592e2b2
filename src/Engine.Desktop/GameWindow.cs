using System.Diagnostics;
using System.Globalization;
using Pimm.Engine.Ui;
using Raylib_cs;
using SDL;

namespace Pimm.Engine.Desktop;

/// <summary>
/// The game's window: runs the frames of a host, draws them at the display's own rate and takes in what the player does.
/// There is one at a time, on the main thread.
/// </summary>
public sealed class GameWindow : IDesktop, IDisposable
{
    /// <summary>Seconds without a new picture of which a player would complain.</summary>
    private const double Noticed = 1;

    private readonly Host _host;
    private readonly SystemWindow _window;
    private readonly Painter _painter;
    private readonly QualityChoice _quality;
    private readonly bool _keepsPlace;
    private long _shown = Stopwatch.GetTimestamp();
    private bool _mayHaveLostPicture;
    private bool _isClosed;

    /// <param name="quality">Null to choose by measuring the first pictures.</param>
    /// <param name="keepsPlace">The window comes back where the player left it, and with the size that it had.</param>
    /// <param name="firstScene">What it shows first. Other threads can read it while the window opens.</param>
    public GameWindow(
        Host host, string title, int width = 1280, int height = 720, Quality? quality = null, bool keepsPlace = false, string? firstScene = null)
    {
        _host = host;
        _keepsPlace = keepsPlace;
        _window = new SystemWindow(title, width, height, keepsPlace);
        _painter = new Painter();

        // Where few cores also have to draw, the pictures that would tell take seconds, just when a new player comes to the island.
        _quality = new QualityChoice(quality, OpenGL.IsSoftware && Device.HasFewCores ? Quality.Low : Quality.Middle);
        Device.Desktop = this;
        host.FollowSystemClock();
        TakeSize();
        Log.Info($"{OpenGL.Renderer} draws {Screen.Width} x {Screen.Height} pixels");
        if (firstScene is not null)
        {
            Scenes.Load(firstScene);
        }

        // The first picture may take a while, so the window comes up with what is there to be seen.
        host.Frame();
        Paint();
        _window.Show();
    }

    /// <summary>The window's picture beside its title and among the other programs.</summary>
    public Texture? Icon
    {
        init
        {
            if (value is not null)
            {
                _window.SetIcon(value.Bitmap);
            }
        }
    }

    public Quality Quality => _quality.Current;

    /// <summary>Takes the time of each picture, for whoever wants to know it.</summary>
    public LongestFrames? Frames { get; set; }

    /// <summary>Runs until the player closes the window, the game quits or the condition no longer holds.</summary>
    public void Run(Func<bool>? goOn = null)
    {
        var last = Stopwatch.GetTimestamp();
        while (!_isClosed && !Device.IsQuitting && goOn?.Invoke() != false)
        {
            var now = Stopwatch.GetTimestamp();
            var seconds = Stopwatch.GetElapsedTime(last, now).TotalSeconds;
            if (seconds > Noticed)
            {
                Log.Info(string.Create(CultureInfo.InvariantCulture, $"Everything stood still for {seconds:0.0} s"));
            }

            _host.Advance(seconds);
            last = now;
            Frames?.BeginPicture();
            if (!_window.IsHidden && HasSomethingToShow)
            {
                Draw();
            }

            _mayHaveLostPicture |= _painter.GetReady(Settings.Of(_quality.Current));
            _host.PictureDrawn();
            TakeEvents();
            Frames?.End();
        }
    }

    /// <summary>Between two scenes there is nothing, and the last picture stays.</summary>
    private bool HasSomethingToShow => Stage.Cameras.Any() || Interface.Draw(_host.PartOfFrame).Parts.Count > 0;

    string IDesktop.Clipboard
    {
        get => _window.Clipboard;
        set => _window.Clipboard = value;
    }

    /// <summary>Writes what the last frame shows to a PNG file.</summary>
    public void SavePicture(string path)
    {
        var (pixels, width, height) = ReadPicture();
        Png.Write(path, pixels, width, height);
    }

    public byte[] TakePicture()
    {
        var (pixels, width, height) = ReadPicture();
        return Png.Encode(pixels, width, height);
    }

    /// <summary>Puts the window before all others. Any thread may call this, and hears when it has happened: never, if the game hangs.</summary>
    public Task ComeToFront()
    {
        var done = new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);
        MainThread.Post(() =>
        {
            _window.ComeToFront();
            done.SetResult();
        });
        return done.Task;
    }

    public void Dispose()
    {
        if (_keepsPlace)
        {
            _window.KeepPlace();
        }

        Device.Desktop = null;
        _window.Dispose();
    }

    /// <summary>In the given quality, or with the smoothest edges.</summary>
    private (byte[] Pixels, int Width, int Height) ReadPicture()
    {
        var (width, height) = _window.PixelSize;
        using var target = Target.ForColors(width, height);
        GpuTexture.AllowsStandIns = false;
        _painter.Draw(1, _quality.IsGiven ? Settings.Of(Quality) : Settings.Picture, width, height, target);
        GpuTexture.AllowsStandIns = true;
        Rlgl.DisableFramebuffer();
        return (target.Read(), width, height);
    }

    private void Draw()
    {
        var started = Stopwatch.GetTimestamp();
        if (!Paint())
        {
            return;
        }

        // Start-up screens without a world say nothing about this computer.
        if (Stage.Cameras.Any() && !Interface.Draw(_host.PartOfFrame).HidesWorld && _painter.DrewAll && _quality.WantsTime())
        {
            Painter.Finish();
            _quality.Add(Stopwatch.GetElapsedTime(started).TotalMilliseconds);
        }

        _window.Show();
    }

    /// <summary>False when the window shows it all already.</summary>
    private bool Paint()
    {
        var (width, height) = _window.PixelSize;
        var isLost = _mayHaveLostPicture;
        _mayHaveLostPicture = false;
        return _painter.Renew(_host.PartOfFrame, Settings.Of(_quality.Current), width, height, isLost, mayRest: !_quality.IsSearching);
    }

    /// <summary>Takes in everything that has happened, and waits for more until the display can show the next picture.</summary>
    private void TakeEvents()
    {
        _window.TakesText = InputField.Focused is not null;
        _window.PointsAtText = InputField.IsPointedAt;
        if (InputField.Focused?.OnScreen is var (low, high))
        {
            var points = 1 / _window.PixelsPerPoint;
            _window.TextPlace = new SDL_Rect
            {
                x = (int)(low.X * points),
                y = (int)((Screen.Height - high.Y) * points),
                w = (int)((high.X - low.X) * points),
                h = (int)((high.Y - low.Y) * points),
            };
        }

        var period = 1 / _window.PicturesPerSecond;
        while (SystemWindow.NextEvent(out var next, period - Stopwatch.GetElapsedTime(_shown).TotalSeconds))
        {
            Take(next);
        }

        _shown = Stopwatch.GetTimestamp();
    }

    private void Take(in SDL_Event happened)
    {
        switch (happened.Type)
        {
            // The game hears nothing of these keys.
            case SDL_EventType.SDL_EVENT_KEY_DOWN when IsForFullScreen(happened.key):
                _window.IsFullScreen = !_window.IsFullScreen;
                return;
            case SDL_EventType.SDL_EVENT_WINDOW_MOVED:
            case SDL_EventType.SDL_EVENT_WINDOW_RESIZED:
                _window.NotePlace();
                break;
            case SDL_EventType.SDL_EVENT_QUIT:
                _isClosed = true;
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_PIXEL_SIZE_CHANGED:
                TakeSize();
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED:
                SystemWindow.KeepsDisplayOn = true;
                Device.FocusChanged.Tell(true);
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST:
                SystemWindow.KeepsDisplayOn = false;
                Device.FocusChanged.Tell(false);
                break;
        }

        // Covered, moved to another display, back from sleep: systems tell of it in different ways.
        _mayHaveLostPicture |= happened.Type is >= SDL_EventType.SDL_EVENT_WINDOW_FIRST and <= SDL_EventType.SDL_EVENT_WINDOW_LAST;
        InputDevices.Take(happened, Screen.Height, _window.PixelsPerPoint);
    }

    private static bool IsForFullScreen(in SDL_KeyboardEvent key) => !key.repeat
        && (key.scancode == SDL_Scancode.SDL_SCANCODE_F11 || (key.scancode == SDL_Scancode.SDL_SCANCODE_RETURN && (key.mod & SDL_Keymod.SDL_KMOD_ALT) != 0));

    private void TakeSize()
    {
        var (width, height) = _window.PixelSize;
        Screen.SetSize(width, height);
    }
}
