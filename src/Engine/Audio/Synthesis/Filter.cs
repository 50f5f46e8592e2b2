/*
 * Filters one channel in place, block by block. The two state fields carry over between calls to
 * Run, so each channel or layer needs its own instance and must pass its blocks in order.
 */
namespace Pimm.Engine.Audio.Synthesis;

internal enum FilterKind
{
    LowPass,
    HighPass,
    BandPass,
}

/// <summary>A state variable filter (12 dB an octave) that stays stable while its frequency moves.</summary>
internal sealed class Filter(FilterKind kind, float resonance)
{
    private readonly float _damping = 1f / resonance;
    private float _state1;
    private float _state2;

    public void Run(Span<float> block, float hertz)
    {
        // The upper clamp keeps the tangent away from its pole at half the sample rate.
        var g = MathF.Tan(MathF.PI * Math.Clamp(hertz, 10f, 0.45f * AudioClip.Rate) / AudioClip.Rate);
        var a1 = 1f / (1f + g * (g + _damping));
        var a2 = g * a1;
        var a3 = g * a2;
        for (var i = 0; i < block.Length; i++)
        {
            var input = block[i];
            var v3 = input - _state2;
            var band = a1 * _state1 + a2 * v3;
            var low = _state2 + a2 * _state1 + a3 * v3;
            _state1 = 2f * band - _state1;
            _state2 = 2f * low - _state2;
            // The high pass is what remains of the input after the other two outputs; scaling by
            // the damping holds the band's peak at 1.
            block[i] = kind switch
            {
                FilterKind.LowPass => low,
                FilterKind.BandPass => _damping * band,
                _ => input - _damping * band - low,
            };
        }
    }
}
