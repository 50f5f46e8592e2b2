using Pimm.Engine.Ui;
using Raylib_cs;

namespace Pimm.Engine.Desktop;

/// <summary>Draws whole pictures: the world as its cameras see it, then the interface in front.</summary>
internal sealed class Painter
{
    /// <summary>What every graphics card can draw to.</summary>
    private const int LargestSide = 8192;

    /// <summary>Behind everything, until a scene has a camera: the navy of the interface.</summary>
    private static readonly Color Ground = Color.FromBytes(0x1B, 0x24, 0x40);

    private readonly WorldPainter _world = new();
    private readonly InterfacePainter _interface;
    private readonly Copier _copier = new();
    private readonly RestingPicture _resting;
    private readonly Rehearsal _rehearsal;
    private Target? _large;

    /// <summary>
    /// What the window shows of a full screen. What a window holds after a picture was shown differs between systems: the last one,
    /// an older one, or nothing. So changes are drawn here, and the window always gets all of it.
    /// </summary>
    private Target? _shown;
    private long _shownFrame;

    public Painter()
    {
        _interface = new InterfacePainter(_world);
        _resting = new RestingPicture(_world, _interface, _copier);
        _rehearsal = new Rehearsal(_world);
    }

    /// <summary>Whether the last picture was drawn as a whole, so that its time says something about this computer.</summary>
    public bool DrewAll { get; private set; }

    /// <param name="part">How far the picture lies between the last two frames.</param>
    /// <param name="target">Where the picture goes; null for the window.</param>
    public void Draw(float part, Settings settings, int width, int height, Target? target = null)
    {
        Released.Release();
        var front = Interface.Draw(part);
        _interface.Prepare(front, part, settings, width, height);
        var scale = Math.Clamp(LargestSide / Math.Max(width, height), 1, settings.Scale);
        var world = scale == 1 ? target : LargeTarget(width * scale, height * scale);
        Begin(world, width, height);
        Clear(Ground);
        foreach (var camera in front.HidesWorld ? [] : CamerasInSight())
        {
            _world.Draw(Sight.Of(camera, part, width / (float)height), InWorld, part, settings, () =>
            {
                Begin(world, width, height);
                Clear(camera.Background);
            });
        }

        if (world != target)
        {
            Shrink(world!, target, width, height);
        }

        Begin(target, width, height);
        _interface.Draw();
    }

    /// <summary>Gives the window a new picture. False when it would be the one that it shows.</summary>
    /// <param name="isLost">The window may have lost its picture.</param>
    /// <param name="mayRest">Whether only parts of the world may be drawn while its camera rests.</param>
    public bool Renew(float part, Settings settings, int width, int height, bool isLost, bool mayRest = true)
    {
        var front = Interface.Draw(part);
        if (!front.HidesWorld)
        {
            _shown?.Dispose();
            _shown = null;
            return RenewWorld(front, part, settings, width, height, isLost, mayRest);
        }

        _resting.Forget();
        Released.Release();
        _interface.Prepare(front, part, settings, width, height);
        if (_shown is null || _shown.Width != width || _shown.Height != height)
        {
            _shown?.Dispose();
            _shown = Target.ForWindow(width, height);
            _interface.ForgetChanges();
        }

        if (_shownFrame == Clock.Frame && !isLost && _interface.CanWait())
        {
            return false;
        }

        _shownFrame = Clock.Frame;
        var changes = _interface.FindChanges();
        if (changes is not { Count: 0 })
        {
            Begin(_shown, width, height);
            _interface.Draw(changes);
        }
        else if (!isLost)
        {
            return false;
        }

        _copier.ShowInWindow(_shown);
        return true;
    }

    private bool RenewWorld(InterfacePicture front, float part, Settings settings, int width, int height, bool isLost, bool mayRest)
    {
        var (cameras, pixels) = (CamerasInSight(), new Vector2(width, height));
        if (!mayRest || settings.Scale > 1 || cameras.Count != 1)
        {
            _resting.Forget();
            DrewAll = true;
        }
        else
        {
            DrewAll = !_resting.Follow(cameras[0], InWorld, part, settings, pixels);
        }

        if (DrewAll)
        {
            _interface.ForgetChanges();
            Draw(part, settings, width, height);
            return true;
        }

        Released.Release();
        _interface.Prepare(front, part, settings, width, height);
        var isNew = _resting.Draw(cameras[0], InWorld, part, settings, pixels, front.Height, isLost);
        DrewAll = _resting.IsWhole;
        return isNew;
    }

    /// <summary>Has one thing ready that will be seen soon. True when the window has lost its picture by it.</summary>
    public bool GetReady(Settings settings)
    {
        if (BitmapsAhead.Take() is { } next)
        {
            GpuTexture.Add(next);
            if (next.IsAwaited)
            {
                // Another size has stood in for it.
                _interface.ForgetChanges();
            }
        }

        GpuTexture.Tidy();

        return _rehearsal.Play(settings);
    }

    /// <summary>Waits until the graphics card has drawn everything: reading a pixel needs that.</summary>
    public static unsafe void Finish() => Raylib.MemFree(Rlgl.ReadScreenPixels(1, 1));

    private static IEnumerable<Renderer> InWorld => Stage.Renderers.Where(static renderer => !renderer.IsAmongWidgets);

    /// <summary>Without those whose picture a later one covers.</summary>
    private static List<Camera> CamerasInSight()
    {
        List<Camera> cameras = [.. Stage.Cameras];
        return cameras[Math.Max(cameras.FindLastIndex(static camera => camera.Background.A > 0), 0)..];
    }

    private static void Begin(Target? target, int width, int height)
    {
        if (target is null)
        {
            Target.BeginWindow(width, height);
        }
        else
        {
            target.Begin();
        }
    }

    /// <summary>A clear colour keeps what earlier cameras have drawn, but everything new lies in front of it.</summary>
    private static void Clear(Color color)
    {
        var keeps = color.A <= 0;
        Rlgl.ColorMask(!keeps, !keeps, !keeps, !keeps);
        ClearWith(color);
        Target.Clear();
        Rlgl.ColorMask(true, true, true, true);
    }

    /// <summary>What is cleared from here on gets the background of a camera; behind a clear one lies the usual ground.</summary>
    internal static void ClearWith(Color background)
    {
        var color = background.A > 0 ? background : Ground;
        Rlgl.ClearColor(Byte(color.R), Byte(color.G), Byte(color.B), 255);

        static byte Byte(float part) => (byte)Math.Clamp(part * 255, 0, 255);
    }

    private void Shrink(Target large, Target? target, int width, int height)
    {
        if (large.Width > 2 * width)
        {
            large.MakeSmallerCopies();
        }

        Begin(target, width, height);
        _copier.Shrink(large);
    }

    private Target LargeTarget(int width, int height)
    {
        if (_large is null || _large.Width != width || _large.Height != height)
        {
            _large?.Dispose();
            _large = Target.ForColors(width, height);
        }

        return _large;
    }
}
