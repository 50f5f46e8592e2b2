namespace Pimm.Engine.Ui;

/// <summary>
/// Shows the sprites whose names begin alike one after the other, in the order of their names, in the sprite of its object.
/// </summary>
public sealed class SpriteAnimation : Component
{
    private string _prefix = "";
    private List<string>? _frames;
    private double _since;

    /// <summary>How the names of the frames begin: "coin_" for coin_01, coin_02.</summary>
    public string Prefix
    {
        get => _prefix;
        set => (_prefix, _frames) = (value, null);
    }

    public float FramesPerSecond { get; set; } = 12;

    public bool Loop { get; set; } = true;

    /// <summary>Starts from the first frame.</summary>
    public void Play()
    {
        _since = Clock.RealNow;
        Enabled = true;
        ShowFrame();
    }

    protected internal override void SwitchedOn() => Play();

    internal override void Animate() => ShowFrame();

    private void ShowFrame()
    {
        _frames ??= Sprites.NamesFrom(_prefix);
        if (_frames.Count == 0 || !Object.Has<Sprite>(out var sprite))
        {
            return;
        }

        var frame = (int)((Clock.RealNow - _since) * FramesPerSecond + Scheduler.Rounding);
        sprite.Image = _frames[Loop ? frame % _frames.Count : Math.Min(frame, _frames.Count - 1)];
        if (!Loop && frame >= _frames.Count)
        {
            Enabled = false;
        }
    }
}
