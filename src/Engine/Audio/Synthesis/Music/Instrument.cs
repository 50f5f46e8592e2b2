namespace Pimm.Engine.Audio.Synthesis.Music;

/// <summary>A sound that a score plays at many pitches.</summary>
internal sealed class Instrument(string name)
{
    // A drum that sounds exactly alike on every beat betrays the machine.
    private const int Variants = 3;

    // Every instrument is tuned to this loudness, so that the gains of a score are the balance that one hears.
    private const float Loudness = -20f;

    private readonly Dictionary<(int Note, int Held, int Strength, int Variant), StereoBuffer> _played = [];

    public string Name { get; } = name;

    public List<Layer> Layers { get; } = [];

    /// <summary>All its sounds have a pitch of their own, whatever note is played.</summary>
    public bool IsDrum => Layers.All(layer => !layer.FollowsNote);

    /// <summary>The sound of one note; most notes of a piece return, so each is rendered once.</summary>
    public StereoBuffer Play(int note, float held, float strength, int count)
    {
        var key = (note, (int)MathF.Round(held * 100f), (int)MathF.Round(strength * 5f), IsDrum ? count % Variants : 0);
        if (_played.TryGetValue(key, out var sound))
        {
            return sound;
        }

        sound = new StereoBuffer(AudioClip.Rate);
        for (var i = 0; i < Layers.Count; i++)
        {
            var seed = (uint)((i + 1) * 6133) + (uint)(key.Item4 * 389);
            Layers[i].Play(sound, new Strike(Pitch.ToHertz(note), key.Item2 / 100f, key.Item3 / 5f, seed));
        }

        _played[key] = sound;
        return sound;
    }

    /// <summary>The gain that brings an average note of an octave to the common loudness.</summary>
    public float Calibration(int octave)
    {
        var sound = Play(12 * (octave + 1) + 6, 1f, 1f, 0);
        return Decibels.ToGain(Loudness - Audio.Loudness.OfLoudestMoment(sound.Left, sound.Right));
    }

    public void Forget() => _played.Clear();
}
