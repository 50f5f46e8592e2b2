using Pimm.Engine.Audio;
using Pimm.Gallery;

namespace Pimm.Benchmarks;

/// <summary>How loud a battle of ten heroes is with its music, all in all and at its loudest.</summary>
internal static class BattleMix
{
    private const int Start = 6, Seconds = 60;
    private const float Softened = 0.7f;

    public static void Run()
    {
        using var host = OwnContent.Open();
        GalleryList.Open(host, "Battle");
        host.Frames(Start * Clock.FramesPerSecond);

        Mixer.IsHeard = true;
        var heard = new List<short>();
        var frame = new float[AudioClip.Rate / Clock.FramesPerSecond * 2];
        for (var i = 0; i < Seconds * Clock.FramesPerSecond; i++)
        {
            host.Frame();
            Mixer.Fill(frame);
            heard.AddRange(frame.Select(static sample => (short)(sample * short.MaxValue)));
        }

        Mixer.IsHeard = false;
        var battle = new AudioClip("battle", 2, [.. heard]);
        var softened = heard.Count(static sample => Math.Abs((int)sample) > Softened * short.MaxValue) * 100.0 / heard.Count;
        Console.WriteLine(
            $"{Loudness.OfPiece(battle):F1} LUFS, at its loudest {Loudness.OfLoudestMoment(battle):F1}; {softened:F3} % of it had to be softened");
    }
}
