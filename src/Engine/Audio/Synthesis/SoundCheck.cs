using System.Globalization;

namespace Pimm.Engine.Audio.Synthesis;

/// <summary>Finds what a listener would stumble over, before one does.</summary>
public static class SoundCheck
{
    private const float HighestPeak = -1f;
    private const float LoudnessTolerance = 1f;
    private const float HighestOffset = 0.004f;
    private const float LatestStart = 0.02f;

    // Of the loudest moment. What is softer before it isn't heard.
    private const float HeardPart = 0.03f;
    private const float LongestEffect = 6f;
    private const float AudibleLevel = 0.0008f;

    /// <summary>The faults of a rendered recipe, each with file and line; none for a good sound.</summary>
    public static IReadOnlyList<string> FindFaults(Recipe recipe, AudioClip clip)
    {
        var (left, right) = (clip.Channel(0), clip.Channel(1));
        var faults = new List<string>();
        var peak = Math.Max(left.Max(Math.Abs), right.Max(Math.Abs));
        if (peak < AudibleLevel)
        {
            Report($"is silent");
            return faults;
        }

        var peakLevel = Decibels.FromGain(peak);
        if (peakLevel > HighestPeak)
        {
            Report($"peaks at {peakLevel:0.0} dB, above {HighestPeak:0.0} dB");
        }

        var loudness = recipe.IsMusic ? Loudness.OfPiece(clip) : Loudness.OfLoudestMoment(clip);
        if (Math.Abs(loudness - recipe.Loudness) > LoudnessTolerance)
        {
            Report($"has a loudness of {loudness:0.0} LUFS instead of {recipe.Loudness:0.0}: a sound of few high peaks can't get louder");
        }

        var offset = Math.Max(Math.Abs(left.Average()), Math.Abs(right.Average()));
        if (offset > HighestOffset)
        {
            Report($"is off centre by {offset:0.000}: add highpass=40 to its lowest layer");
        }

        if (recipe.IsLoop)
        {
            CheckSeam(left, right, Report);
        }
        else
        {
            CheckEnds(recipe, left, right, Report);
        }

        return faults;

        void Report(FormattableString fault)
            => faults.Add($"{recipe.File}:{recipe.Line}: '{recipe.Name}' {fault.ToString(CultureInfo.InvariantCulture)}");
    }

    private static void CheckEnds(Recipe recipe, float[] left, float[] right, Action<FormattableString> report)
    {
        var heard = HeardPart * Math.Max(left.Max(Math.Abs), right.Max(Math.Abs));
        var silent = (float)Silence(left, right, i => i, heard) / AudioClip.Rate;
        if (silent > LatestStart && !recipe.IsMusic)
        {
            report($"starts with {silent * 1000f:0} ms of silence: it would come late");
        }

        if (!recipe.IsMusic && left.Length > LongestEffect * AudioClip.Rate)
        {
            report($"lasts {(float)left.Length / AudioClip.Rate:0.0} s, too long for an effect");
        }

        if (Math.Max(Math.Abs(left[0]), Math.Abs(left[^1])) > 0.05f || Math.Max(Math.Abs(right[0]), Math.Abs(right[^1])) > 0.05f)
        {
            report($"clicks because it doesn't start and end at zero");
        }
    }

    // A seam clicks when the wave turns more sharply there than near it, and than where notes begin elsewhere in the loop.
    private static void CheckSeam(float[] left, float[] right, Action<FormattableString> report)
    {
        const int near = AudioClip.Rate / 50;
        foreach (var channel in new[] { left, right })
        {
            var atSeam = Math.Max(Turn(channel, -1), Turn(channel, 0));
            var nearby = Enumerable.Range(1, near).Max(i => Math.Max(Turn(channel, i), Turn(channel, -1 - i)));
            var elsewhere = Enumerable.Range(1, channel.Length - 2).Max(i => Turn(channel, i));
            if (atSeam > 2f * nearby && atSeam > 1.2f * elsewhere && atSeam > 0.002f)
            {
                report($"clicks where it begins anew: the wave jumps by {atSeam:0.000}, around that by {nearby:0.000}");
                return;
            }
        }

        var gap = Silence(left, right, i => i) + Silence(left, right, i => left.Length - 1 - i);
        if (gap > AudioClip.Rate / 20)
        {
            report($"has a gap of {gap * 1000f / AudioClip.Rate:0} ms where it begins anew");
        }
    }

    private static float Turn(float[] loop, int place)
    {
        var length = loop.Length;
        return Math.Abs(loop[(place - 1 + length) % length] - 2f * loop[(place + length) % length] + loop[(place + 1 + length) % length]);
    }

    private static int Silence(float[] left, float[] right, Func<int, int> place, float heard = AudibleLevel)
    {
        var count = 0;
        while (count < left.Length && Math.Abs(left[place(count)]) < heard && Math.Abs(right[place(count)]) < heard)
        {
            count++;
        }

        return count;
    }
}
