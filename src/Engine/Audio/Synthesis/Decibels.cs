/*
 * Converts decibels to amplitude factors and back, flooring silence at -180 dB.
 */
namespace Pimm.Engine.Audio.Synthesis;

internal static class Decibels
{
    public static float ToGain(float decibels) => MathF.Pow(10f, decibels / 20f);

    public static float FromGain(float gain) => 20f * MathF.Log10(Math.Max(gain, 1e-9f));
}
