namespace Pimm.Engine.Audio;

/// <summary>
/// Loudness as the broadcasters' recommendations R 128 and BS.1770 define it, in LUFS.
/// One channel counts as played by both loudspeakers, so that effects and music can be compared.
/// </summary>
public static class Loudness
{
    public const float Silence = -120f;

    private const int BlocksPerSecond = 10;
    private const float AbsoluteGate = -70f;
    private const float RelativeGate = -10f;

    /// <summary>Of a whole piece, without its pauses: blocks of 0.4 s, the quiet ones left out.</summary>
    public static float OfPiece(AudioClip clip) => OfPiece(clip.Channel(0), clip.Channel(1));

    /// <summary>Of the loudest 0.2 s, about as long as the ear adds up a short sound.</summary>
    public static float OfLoudestMoment(AudioClip clip) => OfLoudestMoment(clip.Channel(0), clip.Channel(1));

    internal static float OfPiece(ReadOnlySpan<float> left, ReadOnlySpan<float> right)
    {
        var blocks = Energies(left, right, 4).Where(e => FromEnergy(e) > AbsoluteGate).ToList();
        if (blocks.Count == 0)
        {
            return Silence;
        }

        var gate = FromEnergy(blocks.Average()) + RelativeGate;
        return FromEnergy(blocks.Where(e => FromEnergy(e) > gate).Average());
    }

    internal static float OfLoudestMoment(ReadOnlySpan<float> left, ReadOnlySpan<float> right)
        => FromEnergy(Energies(left, right, 2).Max());

    private static float FromEnergy(double energy) => energy < 1e-12 ? Silence : (float)(-0.691 + 10.0 * Math.Log10(energy));

    /// <summary>Mean energy of windows that start every tenth of a second and are so many tenths long.</summary>
    private static List<double> Energies(ReadOnlySpan<float> left, ReadOnlySpan<float> right, int tenths)
    {
        const int hop = AudioClip.Rate / BlocksPerSecond;
        var steps = new double[left.Length / hop + 1];
        AddWeighted(left, steps, hop);
        AddWeighted(right, steps, hop);
        var energies = new List<double>();
        for (var i = 0; i == 0 || i + tenths <= steps.Length; i++)
        {
            energies.Add(steps.Skip(i).Take(tenths).Sum() / (tenths * hop));
        }

        return energies;
    }

    // The ear's curve: a shelf for what the head adds, then a high pass. The factors are those of the recommendation for 48 kHz.
    private static void AddWeighted(ReadOnlySpan<float> samples, double[] steps, int hop)
    {
        double s1 = 0, s2 = 0, h1 = 0, h2 = 0;
        for (var i = 0; i < samples.Length; i++)
        {
            var s0 = samples[i] + 1.69065929318241 * s1 - 0.73248077421585 * s2;
            var shelved = 1.53512485958697 * s0 - 2.69169618940638 * s1 + 1.19839281085285 * s2;
            s2 = s1;
            s1 = s0;
            var h0 = shelved + 1.99004745483398 * h1 - 0.99007225036621 * h2;
            var weighted = h0 - 2.0 * h1 + h2;
            h2 = h1;
            h1 = h0;
            steps[i / hop] += weighted * weighted;
        }
    }
}
