using Pimm.Engine.Audio;

namespace Pimm.Engine.Tests.Audio;

public sealed class LoudnessTests
{
    // The first and third case of the recommendation's own test signals, shortened.
    [Theory]
    [InlineData("-23", -23f)]
    [InlineData("-36 -23 -23 -23 -36", -23f)]
    public void A_tone_measures_its_level_and_quiet_stretches_don_t_count(string levels, float expected)
    {
        var samples = levels.Split(' ').SelectMany(level => Tone(float.Parse(level))).ToArray();
        Assert.Equal(expected, Loudness.OfPiece(new AudioClip("tone", 1, samples)), 0.15f);
    }

    private static IEnumerable<short> Tone(float decibels)
    {
        var gain = 32767 * MathF.Pow(10, decibels / 20);
        return Enumerable.Range(0, 4 * AudioClip.Rate).Select(i => (short)MathF.Round(gain * (float)Math.Sin(Math.Tau * 1000 * i / AudioClip.Rate)));
    }
}
