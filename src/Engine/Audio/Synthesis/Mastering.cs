namespace Pimm.Engine.Audio.Synthesis;

/// <summary>The last step of every sound: brings it to its loudness, keeps it below the ceiling and makes a clip of it.</summary>
internal static class Mastering
{
    private const float EffectCeiling = -1.5f;
    private const float MusicCeiling = -7f; // the rest belongs to the effects above it

    private const int LookAhead = 240;
    private const float SilentTail = 2e-4f; // a tail below that is cut off

    public static AudioClip Finish(string name, StereoBuffer sound, float loudness, bool isLoop, bool isStereo, bool isMusic)
    {
        if (isLoop)
        {
            Centre(sound.Left);
            Centre(sound.Right);
        }
        else
        {
            RemoveRumble(sound);
        }

        for (var pass = 0; pass < 3; pass++)
        {
            var now = isMusic
                ? Loudness.OfPiece(sound.Left, sound.Right)
                : Loudness.OfLoudestMoment(sound.Left, sound.Right);
            if (now <= Loudness.Silence)
            {
                break;
            }

            Scale(sound, Decibels.ToGain(loudness - now));
            Limit(sound, isLoop, Decibels.ToGain(isMusic ? MusicCeiling : EffectCeiling));
        }

        if (!isLoop)
        {
            CutSilence(sound);
        }

        return ToClip(name, sound, isStereo);
    }

    private static void RemoveRumble(StereoBuffer sound)
    {
        new Filter(FilterKind.HighPass, 0.71f).Run(sound.Left, 28f);
        new Filter(FilterKind.HighPass, 0.71f).Run(sound.Right, 28f);
    }

    // A filter would have to start at the beginning and so leave a seam.
    private static void Centre(Span<float> samples)
    {
        double sum = 0;
        foreach (var sample in samples)
        {
            sum += sample;
        }

        var mean = (float)(sum / samples.Length);
        foreach (ref var sample in samples)
        {
            sample -= mean;
        }
    }

    private static void Scale(StereoBuffer sound, float gain)
    {
        for (var i = 0; i < sound.Length; i++)
        {
            sound.Left[i] *= gain;
            sound.Right[i] *= gain;
        }
    }

    /// <summary>Turns down smoothly before each peak that is too high. In a loop the end looks ahead to the beginning.</summary>
    private static void Limit(StereoBuffer sound, bool isLoop, float ceiling)
    {
        var length = sound.Length;
        var wanted = new float[length + 2 * LookAhead];
        var anyPeak = false;
        for (var i = 0; i < wanted.Length; i++)
        {
            var place = i - LookAhead;
            place = isLoop ? (place % length + length) % length : Math.Clamp(place, 0, length - 1);
            var peak = Math.Max(Math.Abs(sound.Left[place]), Math.Abs(sound.Right[place]));
            wanted[i] = peak > ceiling ? ceiling / peak : 1f;
            anyPeak |= peak > ceiling;
        }

        if (!anyPeak)
        {
            return;
        }

        // The lowest gain within half the window, then its mean over the same width, never lies above what a peak allows.
        var lowest = SlidingLowest(wanted, LookAhead);
        double sum = 0;
        for (var i = 0; i < LookAhead; i++)
        {
            sum += lowest[i];
        }

        for (var i = 0; i < length; i++)
        {
            sum += lowest[i + LookAhead];
            var gain = (float)(sum / (LookAhead + 1));
            sum -= lowest[i];
            sound.Left[i] *= gain;
            sound.Right[i] *= gain;
        }
    }

    /// <summary>result[i] is the lowest of values[i] to values[i + width].</summary>
    private static float[] SlidingLowest(float[] values, int width)
    {
        var result = new float[values.Length - width];
        var candidates = new LinkedList<int>();
        for (var i = 0; i < values.Length; i++)
        {
            while (candidates.Last is { } last && values[last.Value] >= values[i])
            {
                candidates.RemoveLast();
            }

            candidates.AddLast(i);
            if (candidates.First!.Value < i - width)
            {
                candidates.RemoveFirst();
            }

            if (i >= width)
            {
                result[i - width] = values[candidates.First!.Value];
            }
        }

        return result;
    }

    private static void CutSilence(StereoBuffer sound)
    {
        var end = sound.Length;
        while (end > 1 && Math.Abs(sound.Left[end - 1]) < SilentTail && Math.Abs(sound.Right[end - 1]) < SilentTail)
        {
            end--;
        }

        sound.CutTo(end);
        var fade = Math.Min(end, AudioClip.Rate / 200);
        for (var i = 0; i < fade; i++)
        {
            sound.Left[end - 1 - i] *= (float)i / fade;
            sound.Right[end - 1 - i] *= (float)i / fade;
        }
    }

    private static AudioClip ToClip(string name, StereoBuffer sound, bool isStereo)
    {
        var channels = isStereo ? 2 : 1;
        var samples = new short[sound.Length * channels];
        for (var i = 0; i < sound.Length; i++)
        {
            if (isStereo)
            {
                samples[2 * i] = ToShort(sound.Left[i]);
                samples[2 * i + 1] = ToShort(sound.Right[i]);
            }
            else
            {
                samples[i] = ToShort(0.5f * (sound.Left[i] + sound.Right[i]));
            }
        }

        return new AudioClip(name, channels, samples);
    }

    private static short ToShort(float sample) => (short)MathF.Round(Math.Clamp(sample, -1f, 1f) * short.MaxValue);
}
