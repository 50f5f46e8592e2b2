namespace Pimm.Engine.Audio.Synthesis;

/// <summary>Echoes that wander from side to side, each softer and duller than the last.</summary>
internal static class Echo
{
    private const float Feedback = 0.42f;
    private const float Dullness = 0.45f;
    private const int Echoes = 6; // the next one would lie 45 dB below the first

    public static void AddTo(StereoBuffer target, StereoBuffer sent, float seconds)
    {
        var delay = Math.Max((int)(seconds * AudioClip.Rate), 1);
        var echo = new StereoBuffer(sent.Length);
        echo.Add(sent, 0, 1f);
        var gain = 1f;
        for (var i = 1; i <= Echoes; i++)
        {
            Dull(echo.Left);
            Dull(echo.Right);
            target.Add(echo, i * delay, gain, (i & 1) == 0 ? 0.6f : -0.6f);
            gain *= Feedback;
        }
    }

    private static void Dull(Span<float> samples)
    {
        var last = 0f;
        foreach (ref var sample in samples)
        {
            last += (1f - Dullness) * (sample - last);
            sample = last;
        }
    }
}
