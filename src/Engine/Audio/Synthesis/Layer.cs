/*
 * Turns one recipe line into samples and mixes them into a buffer. The constructor reads and
 * checks the options once; after that a layer does not change, so it can be played again with
 * other strikes. Play loops over repetitions and voices and calls Render for each, which works out
 * the pitch per block, makes a fresh source and fresh filters, and sends every block through
 * source, filters and Shape in that order. Layers that last through a loop take a separate path in
 * which pitch, swings and filter state must meet at the seam.
 */
using Pimm.Engine.Audio.Synthesis.Sources;

namespace Pimm.Engine.Audio.Synthesis;

/// <summary>How a layer is played: by a score with a pitch and a length, by an effect just so.</summary>
/// <param name="Hertz">The note's pitch; null when the layer has its own.</param>
/// <param name="Held">Seconds until the key is let go; null lets the layer ring out.</param>
/// <param name="Strength">1 is normal; louder is also brighter.</param>
/// <param name="Period">For loops: samples after which everything repeats; 0 otherwise.</param>
internal readonly record struct Strike(float? Hertz, float? Held, float Strength, uint Seed, int Period = 0);

/// <summary>One line of a recipe: a source with its pitch, filters, envelope and repetitions.</summary>
internal sealed class Layer
{
    /// <summary>Pitch, filters and levels are worked out once for so many samples, and glide in between.</summary>
    public const int Block = 32;

    /// <summary>
    /// Callers check a keyword against this list before Read; MakeSource takes any kind it does not
    /// name as a pulse wave.
    /// </summary>
    public static readonly IReadOnlyList<string> Kinds =
        ["sine", "triangle", "saw", "square", "noise", "pink", "string", .. Material.All.Keys];

    private readonly string _kind;
    private readonly bool _lasts;
    private readonly Envelope _envelope;
    private readonly Curve? _pitch;
    private readonly Curve? _transpose;
    private readonly Curve? _vibrato;
    private readonly float _vibratoRate;
    private readonly Curve? _tremolo;
    private readonly float _tremoloRate;
    private readonly Curve? _gain;
    private readonly (FilterKind Kind, Curve Hertz)[] _filters;
    private readonly float _resonance;
    private readonly float _drive;
    private readonly float _softness;
    private readonly float _width;
    private readonly float _modulatorRatio;
    private readonly Curve? _modulation;
    private readonly int _voices;
    private readonly float _detune;
    private readonly float _spread;
    private readonly float _pan;
    private readonly float _start;
    private readonly int _repeat;
    private readonly Curve? _every;
    private readonly float _loose;
    private readonly float _step;
    private readonly float _vary;
    private readonly float _fade;

    private Layer(RecipeLine line, bool isInstrument, bool isLoop)
    {
        _kind = line.Keyword;
        var isNoise = _kind is "noise" or "pink";
        var fadesBySelf = _kind == "string" || Material.All.ContainsKey(_kind);
        // A lasting layer sounds evenly through the whole loop and ignores its envelope. A source
        // that fades by itself, or a line with decay, is rendered at its own length even in a
        // loop.
        _lasts = isLoop && !fadesBySelf && !line.Has("decay");
        _envelope = Envelope.Read(line, fadesBySelf);

        _pitch = line.Curve("pitch", CurveUnit.Frequency);
        // A relative pitch has nothing to relate to here. A missing one is fine for noise, and for
        // instruments, which get it from the note.
        if (_pitch is { IsRelative: true } || _pitch is null && !isInstrument && !isNoise)
        {
            throw line.Mistake($"'{_kind}' needs a pitch, such as pitch=440 or pitch=C5>G5@0.1");
        }

        _transpose = line.Curve("transpose", CurveUnit.Number, -60f, 60f);
        _vibrato = line.Curve("vibrato", CurveUnit.Number, 0f, 24f);
        _vibratoRate = line.Value("vibratorate", 5.5f, 0.05f, 200f);
        _tremolo = line.Curve("tremolo", CurveUnit.Number, 0f, 1f);
        _tremoloRate = line.Value("tremolorate", 6f, 0.05f, 200f);
        _gain = line.Curve("gain", CurveUnit.Number, -90f, 24f);
        _pan = line.Value("pan", 0f, -1f, 1f);
        _drive = line.Value("drive", 0f, 0f, 48f);
        _resonance = line.Value("resonance", 0.71f, 0.5f, 40f);
        _filters = ReadFilters(line).ToArray();
        _start = line.Value("at", 0f, 0f, 20f);
        _repeat = line.Count("repeat", 1, 200);
        _every = line.Curve("every", CurveUnit.Number, 0.001f, 5f);
        _loose = line.Value("loose", 0f, 0f, 1f);
        _step = line.Value("step", 0f, -24f, 24f);
        _vary = line.Value("vary", 0f, 0f, 24f);
        _fade = line.Value("fade", 0f, -24f, 24f);
        // Throws when just one of the two holds: repeat=4 without every, or every without a repeat
        // above 1.
        if (_repeat > 1 != _every is not null)
        {
            throw line.Mistake("repeat=N and every=SECONDS go together");
        }

        // Strings and noise keep one voice and a spread of 0, so only pan can make them stereo.
        _voices = 1;
        if (_kind == "string")
        {
            _softness = line.Value("softness", 0.5f, 0f, 1f);
        }
        else if (!isNoise)
        {
            _voices = line.Count("voices", 1, 9);
            _detune = line.Value("detune", 0.12f, 0f, 12f);
            _spread = line.Value("spread", 0.7f, 0f, 1f);
        }

        if (_kind == "square")
        {
            _width = line.Value("width", 0.5f, 0.02f, 0.98f);
        }

        if (_kind == "sine")
        {
            _modulation = line.Curve("fm", CurveUnit.Number, 0f, 40f);
            _modulatorRatio = line.Value("fmratio", 1f, 0.01f, 40f);
        }

        line.Finish();
    }

    /// <summary>Played by a score, it takes the pitch of the note.</summary>
    public bool FollowsNote => _pitch is null && (_kind is not ("noise" or "pink") || _filters.Any(f => f.Hertz.IsRelative));

    public bool IsStereo => _pan != 0f || _voices > 1 && _spread > 0f;

    public static Layer Read(RecipeLine line, bool isInstrument, bool isLoop = false) => new(line, isInstrument, isLoop);

    /// <summary>
    /// Each repetition and voice gets its own seed, and the second argument of Roll separates the
    /// draws made from one seed. A new draw needs an unused number, or it will move together with
    /// another.
    /// </summary>
    public void Play(StereoBuffer target, in Strike strike)
    {
        var time = _start;
        for (var i = 0; i < _repeat; i++)
        {
            var seed = strike.Seed + (uint)i * 977u;
            var interval = _every?.At(i, _repeat) ?? 0f;
            // With loose=1 and an interval of 0.2 s a hit moves by up to 0.1 s either way. Time
            // itself advances by the plain interval, so the deviations do not add up.
            var at = Math.Max(time + 0.5f * _loose * interval * Dice.Roll(seed, 1), 0f);
            var semitones = _step * i + _vary * Dice.Roll(seed, 2);
            var gain = Decibels.ToGain(_fade * i + _loose * 3f * Dice.Roll(seed, 3));
            for (var voice = 0; voice < _voices; voice++)
            {
                // Spreads the voices evenly from -1 to 1: three voices lie at -1, 0 and 1. A
                // single voice is handled apart, as it would divide by zero.
                var place = _voices == 1 ? 0f : 2f * voice / (_voices - 1) - 1f;
                var samples = Render(strike with { Seed = seed + (uint)(voice * 31) }, semitones + _detune * place);
                var pan = Math.Clamp(_pan + _spread * place, -1f, 1f);
                // Voices with unrelated phases add up in power, not amplitude, so four of them
                // play at half level each.
                var level = gain / MathF.Sqrt(_voices);
                // A lasting layer already fills the period, so it begins at 0 whatever its start
                // time.
                target.Add(samples, _lasts ? 0 : (int)(at * AudioClip.Rate), level * PanLeft(pan), level * PanLeft(-pan));
            }

            time += interval;
        }
    }

    /// <summary>
    /// The order is fixed here, high pass first and low pass last, however the line writes them.
    /// </summary>
    private static IEnumerable<(FilterKind Kind, Curve Hertz)> ReadFilters(RecipeLine line)
    {
        foreach (var (name, kind) in new[]
        {
            ("highpass", FilterKind.HighPass), ("bandpass", FilterKind.BandPass), ("lowpass", FilterKind.LowPass),
        })
        {
            if (line.Curve(name, CurveUnit.Frequency) is { } hertz)
            {
                yield return (kind, hertz);
            }
        }
    }

    // 1 in the middle, and the same loudness everywhere.
    private static float PanLeft(float pan) => MathF.Sqrt(2f) * MathF.Cos((pan + 1f) * MathF.PI / 4f);

    private float[] Render(in Strike strike, float semitones)
    {
        var length = _lasts ? (float)strike.Period / AudioClip.Rate : _envelope.Length(strike.Held);
        // Rounded up so that the end of the envelope is not lost; a period is already a multiple
        // of the block.
        var blocks = _lasts ? strike.Period / Block : (int)MathF.Ceiling(length * AudioClip.Rate / Block);
        var hertz = PitchOfBlocks(strike, semitones, length, blocks);
        var source = MakeSource(strike, hertz, out var oscillator);
        var filters = _filters.Select(f => new Filter(f.Kind, _resonance)).ToArray();
        // Filter curves count in octaves, so a relative one is simply added to this: 1 puts the
        // filter an octave above the note.
        var pitch = MathF.Log2(Math.Max(strike.Hertz ?? hertz[0], 10f));

        var samples = new float[blocks * Block];
        var rounds = _lasts ? 2 : 1; // a loop's first round only brings the filters into the state that its end leaves
        for (var i = 0; i < blocks * rounds; i++)
        {
            // In the second round this starts again at 0, so the first round's samples are
            // overwritten while source and filters carry on.
            var place = i % blocks;
            var time = (float)place * Block / AudioClip.Rate;
            var block = samples.AsSpan(place * Block, Block);
            if (oscillator is not null)
            {
                oscillator.ModulationIndex = strike.Strength * (_modulation?.At(time, length) ?? 0f);
            }

            // Glides from this block's pitch to the next one's, which is why hertz has one entry
            // more than there are blocks.
            source.Fill(block, hertz[place], hertz[place + 1]);
            for (var f = 0; f < filters.Length; f++)
            {
                var curve = _filters[f].Hertz;
                var octaves = curve.At(time, length) + (curve.IsRelative ? pitch : 0f);
                // A strength of 1.2 opens a 1000 Hz low pass to 1200 Hz; the other filters stay
                // put.
                var brightness = _filters[f].Kind == FilterKind.LowPass ? strike.Strength : 1f;
                filters[f].Run(block, MathF.Pow(2f, octaves) * brightness);
            }

            Shape(block, time, length, strike.Held);
        }

        return samples;
    }

    /// <summary>
    /// Envelope and gain are worked out at both ends of the block and run straight between them,
    /// which avoids steps at block borders. The envelope comes before the drive, so quiet parts
    /// distort less; gain comes after it and changes only the level.
    /// </summary>
    private void Shape(Span<float> block, float time, float length, float? held)
    {
        const float blockTime = (float)Block / AudioClip.Rate;
        var from = _lasts ? 1f : _envelope.At(time, held);
        var to = _lasts ? 1f : _envelope.At(time + blockTime, held);
        var gain = Level(time, length);
        var gainStep = (Level(time + blockTime, length) - gain) / Block;
        var drive = Decibels.ToGain(_drive);
        // Undoes the squeeze at full scale: an input of 1 comes out as 1 for any drive.
        var makeUp = 1f / MathF.Tanh(drive);
        for (var i = 0; i < Block; i++)
        {
            var sample = block[i] * (from + (to - from) * i / Block);
            if (_drive > 0f)
            {
                sample = MathF.Tanh(sample * drive) * makeUp;
            }

            block[i] = sample * gain;
            gain += gainStep;
        }
    }

    private float Level(float time, float length)
    {
        var gain = _gain is null ? 1f : Decibels.ToGain(_gain.At(time, length));
        if (_tremolo is not null)
        {
            // The quarter turn starts the swing at its top: full level at time 0, then down to 1
            // minus the depth half a swing later.
            gain *= 1f - _tremolo.At(time, length) * (0.5f - 0.5f * Sine.At(time * RateIn(length, _tremoloRate) + 0.25f));
        }

        return gain;
    }

    // In a loop every swing must end where it began.
    private float RateIn(float length, float rate) => _lasts ? MathF.Max(MathF.Round(rate * length), 1f) / length : rate;

    /// <summary>
    /// Gives the pitch in hertz at each block border, both ends included. Curves and shifts are
    /// added in octaves and semitones and turned into hertz only at the end.
    /// </summary>
    private float[] PitchOfBlocks(in Strike strike, float semitones, float length, int blocks)
    {
        var hertz = new float[blocks + 1];
        double cycles = 0;
        for (var i = 0; i <= blocks; i++)
        {
            var time = (float)i * Block / AudioClip.Rate;
            // The last border of a loop is also its first, so it takes the pitch of time 0.
            time = _lasts && i == blocks ? 0f : time;
            var octaves = _pitch?.At(time, length) ?? MathF.Log2(strike.Hertz ?? 440f);
            var shift = semitones + (_transpose?.At(time, length) ?? 0f);
            if (_vibrato is not null)
            {
                shift += _vibrato.At(time, length) * Sine.At(time * RateIn(length, _vibratoRate));
            }

            hertz[i] = Math.Clamp(MathF.Pow(2f, octaves + shift / 12f), 5f, 20000f);
            // Sums the mean pitch of each block times its duration, which gives the cycles run
            // through so far.
            cycles += i == 0 ? 0 : (hertz[i - 1] + hertz[i]) * 0.5 * Block / AudioClip.Rate;
        }

        if (_lasts)
        {
            // Bends the pitch slightly so that the wave closes at the seam: 100.4 cycles become
            // 100 by a factor of about 0.996. At least one cycle remains.
            var whole = (float)(Math.Max(Math.Round(cycles), 1) / cycles);
            for (var i = 0; i <= blocks; i++)
            {
                hertz[i] *= whole;
            }
        }

        return hertz;
    }

    private Source MakeSource(in Strike strike, float[] hertz, out Oscillator? oscillator)
    {
        oscillator = null;
        if (Material.All.TryGetValue(_kind, out var material))
        {
            return new StruckBody(material, _envelope.Decay);
        }

        switch (_kind)
        {
            case "noise" or "pink":
                return new Noise(_kind == "pink", strike.Seed, _lasts ? strike.Period : 0);
            case "string":
                // A string is tuned once, from the first block's pitch.
                return new PluckedString(hertz[0], _envelope.Decay, _softness, strike.Seed);
        }

        var wave = _kind switch
        {
            "sine" => Wave.Sine,
            "triangle" => Wave.Triangle,
            "saw" => Wave.Saw,
            _ => Wave.Pulse,
        };
        // Several voices start at random phases from 0 to 1, so they do not begin as one loud
        // wave; a single voice starts at 0.
        oscillator = new Oscillator(wave, _width, _voices == 1 ? 0.0 : 0.5 + 0.5 * Dice.Roll(strike.Seed, 7));
        // The modulator must close at the seam too. With 100 cycles a ratio of 1.414 becomes 141 /
        // 100 = 1.41. The count matters only for lasting layers.
        var cycles = Math.Max(Math.Round((double)hertz.SkipLast(1).Average() * strike.Period / AudioClip.Rate), 1);
        oscillator.ModulatorRatio = _lasts ? Math.Round(cycles * _modulatorRatio) / cycles : _modulatorRatio;
        return oscillator;
    }
}
