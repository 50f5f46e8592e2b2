using Raylib_cs;

namespace Pimm.Engine.Desktop;

/// <summary>
/// The window's picture while the camera rests: only those parts are drawn in which something happens. Without a graphics card
/// the home island then costs half as much, though flags wave and chimneys smoke.
/// </summary>
internal sealed class RestingPicture(WorldPainter world, InterfacePainter front, Copier copier)
{
    /// <summary>When so much of the picture changes, drawing parts of it saves nothing.</summary>
    private const float Much = 0.3f;

    private readonly WorldChanges _changes = new();
    private StillPicture? _still;
    private Target? _picture;

    /// <summary>Whether the picture was drawn as a whole, so that its time says something about this computer.</summary>
    public bool IsWhole { get; private set; }

    /// <summary>The window shows something else now.</summary>
    public void Forget()
    {
        _changes.Forget();
        _picture?.Dispose();
        _picture = null;
        _still?.Dispose();
        _still = null;
    }

    /// <summary>Takes over what is to be seen. False while the camera moves, as then everything has to be drawn.</summary>
    public bool Follow(Camera camera, IEnumerable<Renderer> renderers, float part, Settings settings, Vector2 pixels) =>
        _changes.Follow(Sight.Of(camera, part, pixels.X / pixels.Y), camera.Background, renderers, part, settings, pixels);

    /// <summary>Draws what has changed, and gives the window all of it. False when nothing has.</summary>
    /// <param name="height">That of the interface in its own units.</param>
    /// <param name="isLost">The window may have lost its picture.</param>
    public bool Draw(Camera camera, IEnumerable<Renderer> renderers, float part, Settings settings, Vector2 pixels, float height, bool isLost)
    {
        var sight = Sight.Of(camera, part, pixels.X / pixels.Y);
        var areas = FindAreas(pixels, pixels.Y / height);
        IsWhole = areas is null;
        if (areas is { Count: 0 })
        {
            if (isLost)
            {
                copier.ShowInWindow(_picture!);
            }

            return isLost;
        }

        if (areas is null)
        {
            _picture?.Dispose();
            _picture = Target.ForWindow((int)pixels.X, (int)pixels.Y);
            world.Draw(sight, renderers, part, settings, () => Begin(camera.Background, [new Area(Vector2.Zero, pixels)]));
            front.Draw();
        }
        else if (settings.FlatShadows && areas.Sum(static area => area.Size) > Much * pixels.X * pixels.Y
            && (_still ??= new StillPicture(world, _changes)).Prepare(sight, camera.Background, renderers, part, settings, pixels))
        {
            world.Draw(sight, renderers.Where(renderer => !_still.Shows(renderer)), part, settings, () => _still.CopyTo(_picture!));
            front.Draw();
        }
        else
        {
            world.Draw(sight.Within(areas, pixels), renderers, part, settings, () => Begin(camera.Background, areas), _changes.MovedShadows);

            // A hair smaller, or rounding could take in pixels beside them.
            var hair = new Vector2(0.01f);
            front.Draw(areas.ConvertAll(area => new Area(ToInterface(area.Low + hair), ToInterface(area.High - hair))));
        }

        _changes.Drawn();
        copier.ShowInWindow(_picture!);
        return true;

        Vector2 ToInterface(Vector2 pixel) => (pixel - pixels / 2) * (height / pixels.Y);
    }

    /// <summary>Null for everywhere.</summary>
    private List<Area>? FindAreas(Vector2 pixels, float unit)
    {
        var ofFront = front.FindChanges();
        return _changes.Areas is not { } ofWorld || ofFront is null
            ? null
            : Areas.Merge([.. ofWorld, .. ofFront.Select(area => new Area(area.Low * unit + pixels / 2, area.High * unit + pixels / 2))], pixels);
    }

    /// <summary>
    /// Clears some areas. Everywhere else the depth is as near as can be, so that nothing is drawn over the last picture there.
    /// </summary>
    private unsafe void Begin(Color background, List<Area> areas)
    {
        _picture!.Begin();
        OpenGL.ClearDepth(0);
        Rlgl.ColorMask(false, false, false, false);
        Target.Clear();
        Rlgl.ColorMask(true, true, true, true);
        OpenGL.ClearDepth(1);
        Painter.ClearWith(background);
        areas.ForEach(Areas.Clear);
    }
}
