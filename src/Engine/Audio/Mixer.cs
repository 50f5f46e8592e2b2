namespace Pimm.Engine;

/// <summary>
/// Adds up everything that sounds. The game starts and stops voices on its own thread; a sound device takes samples
/// on another. Without a device the frames of the game let the time of the sounds pass.
/// </summary>
public static class Mixer
{
    internal const float ShortestGlide = 0.008f;

    private const float Knee = 0.7f;

    /// <summary>Frames after which a device that asks for nothing counts as none. Otherwise it would play at once all that it has missed.</summary>
    private const int LongestRest = Clock.FramesPerSecond;

    // A device stays when a game ends and the next one begins.
    [OutlivesGame]
    private static volatile bool s_isHeard;

    /// <summary>Frames since somebody asked for samples.</summary>
    [OutlivesGame]
    private static int s_rest;

    private static readonly Static<List<Voice>> Playing = new(() => []);

    [OutlivesGame]
    private static readonly Lock Gate = new();

    /// <summary>Set by whoever calls <see cref="Fill"/> in the tempo of the sound.</summary>
    public static bool IsHeard
    {
        get => s_isHeard;
        set => s_isHeard = value;
    }

    /// <summary>Writes the next samples, left and right side by side, from -1 to 1. May be called from any thread.</summary>
    public static void Fill(Span<float> output)
    {
        Volatile.Write(ref s_rest, 0);
        output.Clear();
        lock (Gate)
        {
            var voices = Playing.Value;
            foreach (var voice in voices)
            {
                voice.Mix(output);
            }

            voices.RemoveAll(voice => voice.IsSilent);
        }

        foreach (ref var sample in output)
        {
            sample = Soften(sample);
        }
    }

    /// <summary>Starts a clip; null is silence. A glide fades it in over so many seconds.</summary>
    internal static Voice? Start(AudioClip? clip, bool loop, float left = 1, float right = 1, float glide = 0)
    {
        if (clip is null)
        {
            return null;
        }

        var voice = new Voice(clip, loop, left, right, glide);
        lock (Gate)
        {
            Playing.Value.Add(voice);
        }

        return voice;
    }

    /// <summary>To be called once a frame of the game.</summary>
    internal static void EndFrame()
    {
        if (s_isHeard && Interlocked.Increment(ref s_rest) <= LongestRest)
        {
            return;
        }

        lock (Gate)
        {
            Playing.Value.ForEach(voice => voice.Skip(AudioClip.Rate / Clock.FramesPerSecond));
            Playing.Value.RemoveAll(voice => voice.IsSilent);
        }
    }

    // Ten explosions at once may be too loud for the device, but must not crackle.
    private static float Soften(float sample)
    {
        var size = Math.Abs(sample);
        return size <= Knee ? sample : MathF.CopySign(1 - (1 - Knee) * MathF.Exp((Knee - size) / (1 - Knee)), sample);
    }
}
