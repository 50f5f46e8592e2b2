namespace Pimm.Engine.Audio.Synthesis.Music;

/// <summary>A stretch of music under one letter of the form: its chords, and what each part plays over them.</summary>
internal sealed class Section(string name, int line, float gain, Section? model)
{
    private readonly Dictionary<string, Pattern> _patterns = [];
    private readonly List<Chord[]> _chords = [];

    public string Name { get; } = name;

    public int Line { get; } = line;

    public float Gain { get; } = gain;

    public IReadOnlyList<Chord[]> Chords => _chords.Count > 0 || model is null ? _chords : model.Chords;

    public int Bars => Chords.Count;

    public void AddChords(string text, Key key)
    {
        foreach (var bar in Pattern.SplitBars(text))
        {
            var chords = bar.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(c => Chord.Parse(c, key)).ToArray();
            _chords.Add(chords.Length > 0 ? chords : throw new FormatException($"bar {_chords.Count + 1} has no chord"));
        }
    }

    public void AddBars(string part, string text, int beats)
    {
        if (!_patterns.TryGetValue(part, out var pattern))
        {
            _patterns[part] = pattern = new Pattern();
        }

        pattern.Add(text, beats);
    }

    /// <summary>What a part plays here; a section made from another keeps what it doesn't write anew.</summary>
    public Pattern? Find(string part) => _patterns.TryGetValue(part, out var pattern) ? pattern : model?.Find(part);

    public Chord ChordAt(double beat, int beats)
    {
        var bar = Math.Min((int)(beat / beats), Bars - 1);
        var chords = Chords[bar];
        return chords[Math.Clamp((int)((beat / beats - bar) * chords.Length + 1e-6), 0, chords.Length - 1)];
    }

    /// <summary>The mistake in the lengths of the patterns, or null.</summary>
    public string? FindMistake(IEnumerable<string> parts)
    {
        if (Bars == 0)
        {
            return $"section {Name} needs a line 'chords | I | ... |', which also says how long it is";
        }

        foreach (var part in parts)
        {
            if (Find(part) is { Bars: > 0 } pattern && Bars % pattern.Bars != 0)
            {
                return $"section {Name} has {Bars} bars, but '{part}' has {pattern.Bars}, which doesn't go into that";
            }
        }

        return null;
    }
}
