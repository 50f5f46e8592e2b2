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
        float g = MathF.Tan(MathF.PI * Math.Clamp(hertz, 10f, 0.45f * AudioClip.Rate) / AudioClip.Rate);
        float a1 = 1f / (1f + (g * (g + _damping)));
        float a2 = g * a1;
        float a3 = g * a2;
        for (int i = 0; i < block.Length; i++)
        {
            float input = block[i];
            float v3 = input - _state2;
            float band = (a1 * _state1) + (a2 * v3);
            float low = _state2 + (a2 * _state1) + (a3 * v3);
            _state1 = (2f * band) - _state1;
            _state2 = (2f * low) - _state2;
            block[i] = kind switch
            {
                FilterKind.LowPass => low,
                FilterKind.BandPass => _damping * band,
                _ => input - (_damping * band) - low,
            };
        }
    }
}
