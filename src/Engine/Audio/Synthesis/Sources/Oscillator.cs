namespace Pimm.Engine.Audio.Synthesis.Sources;

internal enum Wave
{
    Sine,
    Triangle,
    Saw,
    Pulse,
}

/// <summary>A periodic wave; its corners are rounded off so that high notes don't alias.</summary>
internal sealed class Oscillator(Wave wave, float width, double startPhase) : Source
{
    private double _phase = startPhase;
    private double _modulatorPhase;

    /// <summary>Frequency of the modulating sine as a multiple of the pitch.</summary>
    public double ModulatorRatio { get; set; }

    /// <summary>How strongly that sine bends the phase; 0 leaves the wave pure.</summary>
    public float ModulationIndex { get; set; }

    public override void Fill(Span<float> block, float fromHertz, float toHertz)
    {
        var step = (double)fromHertz / AudioClip.Rate;
        var growth = ((double)toHertz - fromHertz) / AudioClip.Rate / block.Length;
        for (var i = 0; i < block.Length; i++)
        {
            var phase = _phase;
            if (ModulationIndex != 0f)
            {
                phase += ModulationIndex / MathF.Tau * Sine.At(_modulatorPhase);
                _modulatorPhase += step * ModulatorRatio;
            }

            block[i] = wave switch
            {
                Wave.Sine => Sine.At(phase),
                Wave.Triangle => Triangle(phase, step),
                Wave.Saw => Saw(phase, step),
                _ => Saw(phase, step) - Saw(phase + width, step) + (1f - 2f * width),
            };
            _phase += step;
            step += growth;
        }
    }

    private static float Saw(double turns, double step)
    {
        var phase = turns - Math.Floor(turns);
        return (float)(2.0 * phase - 1.0 - Corner(phase, step));
    }

    // The polynomial that replaces a jump of 2 by the band-limited one, over one sample on either side.
    private static double Corner(double phase, double step)
    {
        if (phase < step)
        {
            var x = phase / step;
            return x + x - x * x - 1.0;
        }

        if (phase > 1.0 - step)
        {
            var x = (phase - 1.0) / step;
            return x * x + x + x + 1.0;
        }

        return 0.0;
    }

    // Its overtones fall so fast that a naive triangle is clean enough below 2 kHz; above, it fades into a sine.
    private static float Triangle(double turns, double step)
    {
        var phase = turns + 0.25 - Math.Floor(turns + 0.25);
        var triangle = (float)(1.0 - 4.0 * Math.Abs(phase - 0.5));
        var purity = Math.Clamp((float)(step * AudioClip.Rate / 2000.0) - 1f, 0f, 1f);
        return triangle + purity * (0.81f * Sine.At(turns) - triangle);
    }
}
