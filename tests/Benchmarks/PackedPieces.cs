using Pimm.Engine.Audio;
using Pimm.Engine.Audio.Synthesis;
using Pimm.Packer;

namespace Pimm.Benchmarks;

/// <summary>What packing does to the music: each piece as the game unpacks it, beside the samples that went in.</summary>
internal static class PackedPieces
{
    private const int Window = 4096;

    /// <summary>A fiftieth of a second at either side of the seam.</summary>
    private const int NearSeam = AudioClip.Rate / 50;

    private static readonly (int Low, int High)[] Bands = [(30, 150), (150, 600), (600, 2400), (2400, 6000), (6000, 12000), (12000, 20000)];

    public static void Run()
    {
        var repository = Repository.Find()!;
        foreach (var file in repository.Files("content/music", "*.music"))
        {
            var recipe = Recipe.ReadFile(repository.FullPath(file))[0];
            var before = recipe.Render();
            var after = AudioClip.Read(before.Name, before.ToPackedMusic(recipe.IsLoop));
            Console.WriteLine(
                $"{before.Name}: {before.Seconds:F1} s, {before.Length} samples, now {after.Length}; {before.Channels} channels, now {after.Channels}");
            Console.WriteLine($"  later by {FindDelay(before.Channel(0), after.Channel(0))} samples; "
                + $"loudness {Loudness.OfPiece(before):F2} LUFS, now {Loudness.OfPiece(after):F2}");
            for (var channel = 0; channel < before.Channels; channel++)
            {
                Compare(before, after, channel, recipe.IsLoop);
            }

            foreach (var fault in SoundCheck.FindFaults(recipe, after))
            {
                Console.WriteLine($"  {fault}");
            }
        }
    }

    private static void Compare(AudioClip before, AudioClip after, int channel, bool isLoop)
    {
        var (then, now, other) = (before.Channel(channel), after.Channel(channel), after.Channel(1 - channel));
        var noise = then.Zip(now, static (a, b) => b - a).ToArray();
        Console.WriteLine(
            $"  channel {channel}: {LevelOf(then):F2} dB, now {LevelOf(now):F2}; peak {PeakOf(then):F2}, "
            + $"now {PeakOf(now):F2}, {now.Count(static sample => MathF.Abs(sample) > 0.999f)} clipped; "
            + $"like itself {Likeness(then, now):F4}, like the other {Likeness(then, other):F4}; "
            + $"longest silence {LongestSilence(then)} samples, now {LongestSilence(now)}");
        Console.WriteLine($"    bands: {string.Join("; ", Bands.Select(band => $"{band.Low} Hz {LevelIn(then, band):F1} dB, now {LevelIn(now, band):F1}"))}");
        if (isLoop)
        {
            var seam = Enumerable.Range(-NearSeam, 2 * NearSeam).Select(i => noise[(i + noise.Length) % noise.Length]).ToArray();
            var levels = noise.Chunk(2 * NearSeam).Where(static part => part.Length == 2 * NearSeam).Select(LevelOf).Order().ToArray();
            Console.WriteLine(
                $"    seam: jumps by {MathF.Abs(then[0] - then[^1]):F4}, now {MathF.Abs(now[0] - now[^1]):F4}; the difference there is {LevelOf(seam):F1} dB, "
                + $"elsewhere {levels[levels.Length / 2]:F1} and at most {levels[^1]:F1}");
        }
    }

    private static float LevelOf(float[] samples) => 20 * MathF.Log10(MathF.Sqrt(samples.Average(static sample => sample * sample)) + 1e-9f);

    private static float PeakOf(float[] samples) => 20 * MathF.Log10(samples.Max(MathF.Abs) + 1e-9f);

    private static double Likeness(float[] a, float[] b)
    {
        var (both, first, second) = (0.0, 1e-9, 1e-9);
        for (var i = 0; i < a.Length; i++)
        {
            (both, first, second) = (both + a[i] * b[i], first + a[i] * a[i], second + b[i] * b[i]);
        }

        return both / Math.Sqrt(first * second);
    }

    /// <summary>By how many samples the two fit best.</summary>
    private static int FindDelay(float[] then, float[] now)
    {
        const int Farthest = 400, Start = 5 * AudioClip.Rate, Length = AudioClip.Rate;
        var start = Math.Min(Start, then.Length / 2);
        var part = then.AsSpan(start, Math.Min(Length, then.Length - start - Farthest)).ToArray();
        return Enumerable.Range(-Farthest, 2 * Farthest + 1).MaxBy(delay => Likeness(part, now.AsSpan(start + delay, part.Length).ToArray()));
    }

    private static int LongestSilence(float[] samples)
    {
        var (longest, current) = (0, 0);
        foreach (var sample in samples)
        {
            current = MathF.Abs(sample) < 1e-4f ? current + 1 : 0;
            longest = Math.Max(longest, current);
        }

        return longest;
    }

    private static double LevelIn(float[] samples, (int Low, int High) band)
    {
        var (hann, energy, count) = (new FftSharp.Windows.Hanning().Create(Window), 0.0, 0);
        for (var start = 0; start + Window <= samples.Length; start += 4 * Window, count++)
        {
            var spectrum = new System.Numerics.Complex[Window];
            for (var i = 0; i < Window; i++)
            {
                spectrum[i] = samples[start + i] * hann[i];
            }

            FftSharp.FFT.Forward(spectrum);
            for (var bin = band.Low * Window / AudioClip.Rate; bin < band.High * Window / AudioClip.Rate; bin++)
            {
                energy += Math.Pow(spectrum[bin].Magnitude / Window, 2);
            }
        }

        return 10 * Math.Log10(energy / count + 1e-15);
    }
}
