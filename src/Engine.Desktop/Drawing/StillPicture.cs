namespace Pimm.Engine.Desktop;

/// <summary>
/// The part of the world that stands still, drawn once: ground, walls, trees. Where eighteen heroes fight on a field that stays where
/// it is, only they are drawn anew. For flat shadows only, as others fall on still things, too.
/// </summary>
internal sealed class StillPicture(WorldPainter world, WorldChanges changes) : IDisposable
{
    /// <summary>In pictures. What has rested for so long will rest a little longer.</summary>
    private const int Rest = 10;

    /// <summary>Things begin to move now and then. Without waiting a while, each of them would cost a picture.</summary>
    private const int Pause = 10;

    private readonly HashSet<Renderer> _still = [];
    private Target? _target;
    private int _drawn;

    public bool Shows(Renderer renderer) => _still.Contains(renderer);

    /// <summary>Draws it anew if anything in it has moved. False while it isn't worth that.</summary>
    public bool Prepare(in Sight sight, Color background, IEnumerable<Renderer> renderers, float part, Settings settings, Vector2 pixels)
    {
        if (_target is not null && _still.Count > 0 && _still.All(renderer => changes.HasRested(renderer, _drawn)))
        {
            return true;
        }

        _still.Clear();
        if (changes.Round - _drawn < Pause)
        {
            return false;
        }

        _drawn = changes.Round;
        foreach (var renderer in renderers)
        {
            if (renderer is Model { Material: { SeeThrough: false, Color.A: >= 1, Outline.A: <= 0 } } && changes.HasRested(renderer, _drawn - Rest))
            {
                _still.Add(renderer);
            }
        }

        if (_still.Count == 0)
        {
            return false;
        }

        if (_target is not null && (_target.Width != (int)pixels.X || _target.Height != (int)pixels.Y))
        {
            _target.Dispose();
            _target = null;
        }

        _target ??= Target.ForWindow((int)pixels.X, (int)pixels.Y);
        world.Draw(sight, _still, part, settings, () =>
        {
            _target.Begin();
            Painter.ClearWith(background);
            Target.Clear();
        });
        return true;
    }

    /// <summary>Begins a picture of the same size with it.</summary>
    public void CopyTo(Target picture) => _target!.CopyTo(picture);

    public void Dispose()
    {
        _still.Clear();
        _target?.Dispose();
        _target = null;
    }
}
