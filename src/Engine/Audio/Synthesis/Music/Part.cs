namespace Pimm.Engine.Audio.Synthesis.Music;

/// <summary>An instrument with its place in the mix.</summary>
internal sealed class Part
{
    public Part(RecipeLine line, Band band)
    {
        if (line.Words.Count != 2)
        {
            throw line.Mistake("write: part NAME INSTRUMENT");
        }

        Name = line.Words[0];
        Instrument = band.Find(line.Words[1])
            ?? throw line.Mistake($"there is no instrument '{line.Words[1]}'; the band has {band.Names}");
        Octave = (int)line.Value("octave", 4f, 0f, 8f);
        Gain = Decibels.ToGain(line.Value("gain", 0f, -60f, 12f));
        Pan = line.Value("pan", 0f, -1f, 1f);
        Reverb = Decibels.ToGain(line.Value("reverb", -90f, -90f, 6f));
        Echo = Decibels.ToGain(line.Value("echo", -90f, -90f, 6f));
        Share = line.Value("share", 0.95f, 0.05f, 1.5f);
        Strum = line.Value("strum", 0f, 0f, 0.2f);
        line.Finish(words: 2);
    }

    public string Name { get; }

    public Instrument Instrument { get; }

    public int Octave { get; }

    public float Gain { get; }

    public float Pan { get; }

    public float Reverb { get; }

    public float Echo { get; }

    /// <summary>How much of a note's written length is held: low is staccato.</summary>
    public float Share { get; }

    /// <summary>Seconds between the tones of a chord.</summary>
    public float Strum { get; }
}
