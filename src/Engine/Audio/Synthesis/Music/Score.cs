/*
 * Reads a score into parts, sections and a form, and renders it as a clip. Read checks the first
 * and last line, lets the constructor take the settings and passes the rest one by one to
 * ReadLine, so parts and sections must stand above the lines that name them. The form comes last,
 * when ReadForm can check all sections. Render then has Play write each part into a buffer of its
 * own, with the notes from NotesOf, and mixes these with echo and reverb. Times are in beats until
 * Play turns them into seconds.
 */
namespace Pimm.Engine.Audio.Synthesis.Music;

/// <summary>A piece of music: parts, sections and the order in which they are played.</summary>
internal sealed class Score : Recipe
{
    /// <summary>
    /// In seconds; the setting human scales it.
    /// </summary>
    private const float LoosestTiming = 0.004f;

    private readonly float _tempo;
    private readonly int _beats;
    private readonly float _swing;
    private readonly float _swingUnit;
    private readonly float _room;
    private readonly float _echo;
    private readonly float _human;
    private readonly Key _key;
    private readonly List<Part> _parts = [];
    private readonly Dictionary<string, Section> _sections = [];
    private readonly List<Section> _form = [];

    private Score(RecipeLine line)
        : base(Path.GetFileNameWithoutExtension(line.File), line.File, line.Number)
    {
        _tempo = line.Value("tempo", 100f, 30f, 300f);
        _beats = line.Count("beats", 4, 12);
        _swing = line.Value("swing", 0.5f, 0.5f, 0.75f);
        // In beats: a quarter of a beat for swingnotes=16, otherwise half a beat.
        _swingUnit = line.Count("swingnotes", 8, 16) == 16 ? 0.25f : 0.5f;
        _room = line.Value("room", 1.4f, 0.1f, 8f);
        // In beats, so that the echo keeps step with the tempo: 0.75 at tempo 100 is 0.45 seconds.
        _echo = line.Value("echo", 0.75f, 0.1f, 4f);
        _human = line.Value("human", 1f, 0f, 3f);
        Loudness = line.Value("loudness", -21f, -50f, -6f);
        var key = line.Word("key", "C");
        var scale = line.Word("scale", "major");
        if (!Pitch.TryParseClass(key, out var tonic) || !Key.Scales.TryGetValue(scale, out var steps))
        {
            throw line.Mistake($"write a key such as key=F scale=major; the scales are {string.Join(", ", Key.Scales.Keys)}");
        }

        _key = new Key(tonic, steps);
        line.Finish();
    }

    public override bool IsMusic => true;

    public static Score Read(string file, string text, Band band)
    {
        var lines = RecipeLine.ReadAll(file, text);
        if (lines.Count == 0 || lines[0].Keyword != "piece")
        {
            throw new RecipeException(file, lines.Count == 0 ? 1 : lines[0].Number, "a score begins with a line 'piece tempo=100 key=F'");
        }

        // This finds the first such line, so a second one, or anything below it, is a mistake as
        // well. Without one the index is -1, and the last line gets the blame.
        var form = lines.FindIndex(l => l.Keyword is "loop" or "once");
        if (form != lines.Count - 1)
        {
            throw lines[form < 0 ? ^1 : form].Mistake("the last line says what is played: 'loop A A B' or 'once A B'");
        }

        var score = new Score(lines[0]) { IsLoop = lines[form].Keyword == "loop" };
        Section? section = null;
        foreach (var line in lines.Skip(1))
        {
            section = score.ReadLine(line, section, band);
        }

        return score;
    }

    public override AudioClip Render()
    {
        // In seconds: 8 bars of 4 beats at tempo 120 last 32 * 60 / 120 = 16.
        var length = _form.Sum(s => s.Bars) * _beats * 60.0 / _tempo;
        var period = (int)Math.Round(length * AudioClip.Rate);
        // Four seconds more than the piece lasts, for notes, echo and reverb that ring beyond the
        // last bar.
        var mix = new StereoBuffer(period + 4 * AudioClip.Rate);
        var toRoom = new StereoBuffer(period + 4 * AudioClip.Rate);
        var toEcho = new StereoBuffer(period + 4 * AudioClip.Rate);
        var sound = new StereoBuffer(period + 4 * AudioClip.Rate);
        foreach (var part in _parts)
        {
            // All parts share this buffer; without clearing it, the parts before would be mixed in
            // again.
            sound.Clear();
            Play(part, sound);
            mix.Add(sound, 0, part.Gain, part.Pan);
            // The part's gain counts here too, so its reverb and echo follow when the part is made
            // louder or softer.
            toRoom.Add(sound, 0, part.Gain * part.Reverb, part.Pan);
            toEcho.Add(sound, 0, part.Gain * part.Echo, part.Pan);
        }

        Echo.AddTo(mix, toEcho, _echo * 60f / _tempo);
        Room.AddTo(mix, toRoom, _room);
        // This comes after echo and reverb, because their tails also reach beyond the period.
        if (IsLoop)
        {
            mix.Fold(period);
        }

        return Mastering.Finish(Name, mix, Loudness, IsLoop, isStereo: true, isMusic: true);
    }

    /// <summary>Every note of a part in the order of the score.</summary>
    public IEnumerable<Note> NotesOf(Part part)
    {
        double start = 0;
        foreach (var section in _form)
        {
            var pattern = section.Find(part.Name);
            double length = section.Bars * _beats;
            // A short pattern repeats until the section is full: 2 bars of 4 beats in a section of
            // 8 bars start at 0, 8, 16 and 24. ReadForm has made sure that it fits a whole number
            // of times. A part without a pattern is silent; one of no bars would repeat forever
            // without the guard.
            for (double repeat = 0; pattern is { Bars: > 0 } && repeat < length; repeat += pattern.Bars * _beats)
            {
                foreach (var step in pattern.Steps)
                {
                    var at = repeat + step.Start;
                    // The chord is the one at the start of the step, so a note held across a
                    // change keeps its old chord.
                    var chord = section.ChordAt(at, _beats);
                    var count = 0;
                    var pitches = step.Tones.SelectMany(tone => Pitches(tone, chord, part.Octave));
                    // A drum sounds the same at any pitch, so an 'x' must not strike it once for
                    // each tone of the chord.
                    foreach (var pitch in part.Instrument.IsDrum ? pitches.Take(1) : pitches)
                    {
                        yield return new Note(start + at, step.Length, pitch, step.Strength * section.Gain, count++);
                    }
                }
            }

            start += length;
        }
    }

    /// <summary>
    /// Returns the section to which the following lines belong: a new one after 'section',
    /// otherwise the one passed in.
    /// </summary>
    private Section? ReadLine(RecipeLine line, Section? section, Band band)
    {
        try
        {
            switch (line.Keyword)
            {
                case "part":
                    _parts.Add(new Part(line, band));
                    return section;
                case "section":
                    return AddSection(line);
                case "loop" or "once":
                    ReadForm(line);
                    return section;
            }

            if (section is null || line.Keyword != "chords" && _parts.All(p => p.Name != line.Keyword))
            {
                throw line.Mistake(section is null
                    ? $"'{line.Keyword}' must stand below a line 'section NAME'"
                    : $"there is no part '{line.Keyword}'; there are chords, {string.Join(", ", _parts.Select(p => p.Name))}");
            }

            // Taken from the text instead of the words, as bars need their spaces: these part the
            // chords of a bar.
            var bars = line.Text[line.Keyword.Length..];
            if (line.Keyword == "chords")
            {
                section.AddChords(bars, _key);
            }
            else
            {
                section.AddBars(line.Keyword, bars, _beats);
            }

            return section;
        }
        catch (FormatException problem)
        {
            // Patterns and chords don't know their line, so it is added here. A RecipeException is
            // no FormatException and passes unchanged.
            throw line.Mistake(problem.Message);
        }
    }

    private Section AddSection(RecipeLine line)
    {
        Section? model = null;
        var from = line.Word("from", "");
        // The new section isn't in the dictionary yet, so it can be made neither from itself nor
        // from a later one, and models can't form a circle.
        if (from.Length > 0 && !_sections.TryGetValue(from, out model))
        {
            throw line.Mistake($"there is no section '{from}' above this one");
        }

        var gain = Decibels.ToGain(line.Value("gain", 0f, -40f, 12f));
        // Must come before Words[0] is read, as it makes sure that there is a name.
        line.Finish(words: 1);
        var section = new Section(line.Words[0], line.Number, gain, model);
        return _sections.TryAdd(section.Name, section) ? section : throw line.Mistake($"there is already a section '{section.Name}'");
    }

    private void ReadForm(RecipeLine line)
    {
        foreach (var name in line.Words)
        {
            _form.Add(_sections.TryGetValue(name, out var section) ? section : throw line.Mistake($"there is no section '{name}'"));
        }

        line.Finish(_form.Count);
        if (_form.Count == 0)
        {
            throw line.Mistake("name the sections in the order in which they are played");
        }

        // Sections that the form leaves out are checked too, and the mistake names the line of the
        // section instead of the form.
        foreach (var section in _sections.Values)
        {
            if (section.FindMistake(_parts.Select(p => p.Name)) is { } mistake)
            {
                throw new RecipeException(line.File, section.Line, mistake);
            }
        }
    }

    private IEnumerable<int> Pitches(Tone tone, Chord chord, int octave)
    {
        // Octaves count as in MIDI, where C4 is 60. Step 5 of F major in octave 4 is 60 + 5 + 7 =
        // 72, the C above: steps rise from the home note and don't wrap at C.
        octave += tone.Octave;
        return tone.Kind switch
        {
            ToneKind.Degree => [12 * (octave + 1) + _key.Note(tone.Value) + tone.Accidental],
            ToneKind.ChordTone => [chord.Tone(tone.Value, octave)],
            _ => chord.Voicing(octave),
        };
    }

    private void Play(Part part, StereoBuffer target)
    {
        var secondsPerBeat = 60.0 / _tempo;
        // Parts lie 271 apart, so that seed and seed + 1, for timing and touch, don't meet those
        // of another part.
        var seed = (uint)(_parts.IndexOf(part) + 1) * 271u;
        uint count = 0;
        var calibration = part.Instrument.Calibration(part.Octave);
        foreach (var note in NotesOf(part))
        {
            count++;
            // A beat at tempo 120 with a share of 0.95 is held for 0.475 seconds. Swing moves the
            // start but leaves this length alone.
            var held = (float)(note.Length * secondsPerBeat) * part.Share;
            var sound = part.Instrument.Play(note.Pitch, held, note.Strength, (int)count);
            var at = Swing(note.Start) * secondsPerBeat;
            // Strum delays each tone by its place in the chord: at 0.02 the third starts 40 ms
            // after the first.
            at += part.Strum * note.Voice + _human * LoosestTiming * (1f + Dice.Roll(seed, count));
            // The first beat of a bar is played 6 percent louder.
            var beat = note.Start % _beats < 0.01 ? 1.06f : 1f;
            var touch = 1f + _human * 0.1f * Dice.Roll(seed + 1, count);
            target.Add(sound, (int)(at * AudioClip.Rate), calibration * note.Strength * beat * touch);
        }

        // Frees the rendered sounds; another part with the same instrument renders its own.
        part.Instrument.Forget();
    }

    // Moves every second short note back; what lies between moves along.
    private double Swing(double beat)
    {
        double pair = 2 * _swingUnit;
        // A beat that rounding has put just below a pair counts as the start of that pair; the
        // share would then be slightly negative, hence the Max.
        var whole = Math.Floor(beat / pair + 1e-9);
        var share = Math.Max(beat / pair - whole, 0);
        // With swing 0.67 the middle of a pair moves to 0.67 and a quarter to 0.335, while both
        // ends stay. At 0.5 nothing moves.
        share = share < 0.5 ? 2 * share * _swing : _swing + 2 * (share - 0.5) * (1 - _swing);
        return (whole + share) * pair;
    }
}
