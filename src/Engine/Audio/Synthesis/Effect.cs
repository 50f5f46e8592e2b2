/*
 * Reads recipe text into effects and renders each one to a clip. ReadAll goes through the lines
 * once: a family line sets defaults, a sound line opens an effect, and a layer line joins the
 * effect opened last, so order in the text matters. Render plays the layers into a dry buffer,
 * adds echo and reverb made from that dry sound, folds a loop to its period and hands the result
 * to Mastering.
 */
namespace Pimm.Engine.Audio.Synthesis;

/// <summary>A sound effect: layers that start together, and the room around them.</summary>
public sealed class Effect : Recipe
{
    private readonly List<Layer> _layers = [];
    private readonly int _period;
    private readonly float? _reverb;
    private readonly float _room;
    private readonly float? _echo;
    private readonly float _echoTime;

    private Effect(RecipeLine line, Family family)
        : base(line.Words.Count == 1 ? line.Words[0] : throw line.Mistake("write: sound NAME"), line.File, line.Number)
    {
        Loudness = line.Value("loudness", family.Loudness, -50f, -6f);
        IsLoop = line.Has("loop");
        var seconds = line.Value("loop", 0f, 0.1f, 30f);
        // Rounded to whole blocks because a lasting layer renders only whole blocks and must fill
        // the period exactly; 0 without a loop.
        _period = (int)MathF.Round(seconds * AudioClip.Rate / Layer.Block) * Layer.Block;
        // Null means no reverb at all, which differs from 0 dB, so Has decides before the value is
        // read.
        _reverb = line.Has("reverb") ? line.Value("reverb", 0f, -60f, 12f) : family.Reverb;
        _room = line.Value("room", family.Room, 0.05f, 8f);
        _echo = line.Has("echo") ? line.Value("echo", 0f, -60f, 6f) : null;
        _echoTime = line.Value("echotime", 0.16f, 0.01f, 2f);
        line.Finish(words: 1);
    }

    public override bool IsMusic => false;

    /// <summary>Reads the effects of one family: a line "family" with what they share, then each sound with its layers.</summary>
    public static IReadOnlyList<Effect> ReadAll(string file, string text)
    {
        var effects = new List<Effect>();
        var family = new Family(-20f, null, 0.6f);
        foreach (var line in RecipeLine.ReadAll(file, text))
        {
            if (line.Keyword == "sound")
            {
                var effect = new Effect(line, family);
                if (effects.Any(e => string.Equals(e.Name, effect.Name, StringComparison.OrdinalIgnoreCase)))
                {
                    throw line.Mistake($"there is already a sound '{effect.Name}'");
                }

                effects.Add(effect);
            }
            else if (line.Keyword == "family" && effects.Count == 0)
            {
                // A later family line keeps the loudness and room it does not name, but drops the
                // reverb. After the first sound, family is refused as an unknown source.
                family = new Family(
                    line.Value("loudness", family.Loudness, -50f, -6f),
                    line.Has("reverb") ? line.Value("reverb", 0f, -60f, 12f) : null,
                    line.Value("room", family.Room, 0.05f, 8f));
                line.Finish();
            }
            else if (!Layer.Kinds.Contains(line.Keyword))
            {
                throw line.Mistake($"'{line.Keyword}' is no source; there are {string.Join(", ", Layer.Kinds)}");
            }
            else if (effects.Count == 0)
            {
                throw line.Mistake("a layer needs a line 'sound NAME' above it");
            }
            else
            {
                effects[^1]._layers.Add(Layer.Read(line, isInstrument: false, effects[^1].IsLoop));
            }
        }

        // Can only be checked once all lines are read, since layers follow their sound line.
        var empty = effects.FirstOrDefault(e => e._layers.Count == 0);
        return empty is null ? effects : throw new RecipeException(file, empty.Line, $"'{empty.Name}' has no layers");
    }

    public override AudioClip Render()
    {
        var dry = new StereoBuffer(AudioClip.Rate);
        for (var i = 0; i < _layers.Count; i++)
        {
            // The seed depends on the layer's position alone: equal layers still differ from each
            // other, yet each rendering repeats exactly.
            _layers[i].Play(dry, new Strike(null, null, 1f, (uint)(i + 1) * 7919u, _period));
        }

        var sound = new StereoBuffer(dry.Length * 2);
        sound.Add(dry, 0, 1f);
        if (_echo is { } echo)
        {
            var sent = new StereoBuffer(dry.Length);
            sent.Add(dry, 0, Decibels.ToGain(echo));
            Echo.AddTo(sound, sent, _echoTime);
        }

        if (_reverb is { } reverb)
        {
            // Taken from the dry sound, not from the mix, so the echoes get no reverb of their
            // own.
            var sent = new StereoBuffer(dry.Length);
            sent.Add(dry, 0, Decibels.ToGain(reverb));
            Room.AddTo(sound, sent, _room);
        }

        // Must follow echo and reverb, whose tails can run past the period, and precede mastering,
        // which treats the buffer's end as joined to its beginning.
        if (IsLoop)
        {
            sound.Fold(_period);
        }

        return Mastering.Finish(Name, sound, Loudness, IsLoop, _layers.Any(l => l.IsStereo), isMusic: false);
    }

    private sealed record Family(float Loudness, float? Reverb, float Room);
}
