namespace Pimm.Engine.Audio.Synthesis;

/// <summary>How loud a layer is from its start to its end, in seconds.</summary>
internal sealed class Envelope
{
    private readonly float _attack;
    private readonly float _hold;
    private readonly float _decay;
    private readonly float _sustain;
    private readonly float? _release;
    private readonly float _steepness;

    /// <summary>Struck and plucked sources fade by themselves: here remains what a hand does to them.</summary>
    private readonly bool _sourceFades;

    private Envelope(RecipeLine line, bool sourceFades)
    {
        _sourceFades = sourceFades;
        _attack = line.Value("attack", sourceFades ? 0.0006f : 0.002f, 0f, 10f);
        _decay = line.Value("decay", 0.3f, 0.002f, 20f);
        _release = line.Has("release") ? line.Value("release", 0f, 0.002f, 10f) : null;
        if (!sourceFades)
        {
            _hold = line.Value("hold", 0f, 0f, 10f);
            _sustain = line.Value("sustain", 0f, 0f, 1f);
            _steepness = line.Value("steepness", 4.5f, 0f, 12f);
        }
    }

    public float Decay => _decay;

    private float Body => _attack + _hold + _decay;

    public static Envelope Read(RecipeLine line, bool sourceFades) => new(line, sourceFades);

    /// <summary>Seconds until silence when the key is held for <paramref name="held"/>; an effect holds it for as long as the layer wants.</summary>
    public float Length(float? held)
    {
        if (_sustain > 0f)
        {
            return Math.Max(held ?? Body, _attack) + (_release ?? 0.08f);
        }

        return held is { } seconds && _release is { } release ? Math.Min(Body, seconds + release) : Body;
    }

    public float At(float time, float? held)
    {
        var level = 1f;
        if (time < _attack)
        {
            level = MathF.Sin(0.5f * MathF.PI * time / _attack);
        }
        else if (!_sourceFades && time > _attack + _hold)
        {
            level = _sustain + (1f - _sustain) * Fall((time - _attack - _hold) / _decay);
        }

        var end = Length(held);
        if (_sustain > 0f || _release is not null)
        {
            var release = _release ?? 0.08f;
            level *= Fall((time - end + release) / release);
        }

        return _sourceFades ? level * Math.Clamp((end - time) / 0.01f, 0f, 1f) : level;
    }

    private float Fall(float share)
    {
        if (share is <= 0f or >= 1f)
        {
            return share <= 0f ? 1f : 0f;
        }

        if (_steepness < 0.01f)
        {
            return 1f - share;
        }

        var floor = MathF.Exp(-_steepness);
        return (MathF.Exp(-_steepness * share) - floor) / (1f - floor);
    }
}
