namespace Pimm.Engine.Audio.Synthesis.Sources;

/// <summary>A struck body: a handful of sines that fade at their own speeds.</summary>
internal sealed class StruckBody : Source
{
    private const float Silence = 1e-3f; // -60 dB, the level after "decay" seconds

    private readonly Material _material;
    private readonly double[] _phases;
    private readonly float[] _levels;
    private readonly float[] _fades;

    public StruckBody(Material material, float decay)
    {
        _material = material;
        _phases = new double[material.Partials.Length];
        _levels = [.. material.Partials.Select(p => p.Level)];
        _fades = [.. material.Partials.Select(p => MathF.Pow(Silence, 1f / (decay * p.Life * AudioClip.Rate)))];
    }

    public override void Fill(Span<float> block, float fromHertz, float toHertz)
    {
        block.Clear();
        for (var p = 0; p < _phases.Length; p++)
        {
            var ratio = _material.Partials[p].Ratio;
            if (_levels[p] < 1e-5f || Math.Max(fromHertz, toHertz) * ratio > 0.45f * AudioClip.Rate)
            {
                continue;
            }

            var step = (double)fromHertz * ratio / AudioClip.Rate;
            var growth = ((double)toHertz - fromHertz) * ratio / AudioClip.Rate / block.Length;
            var phase = _phases[p];
            var level = _levels[p];
            var fade = _fades[p];
            for (var i = 0; i < block.Length; i++)
            {
                block[i] += level * Sine.At(phase);
                level *= fade;
                phase += step;
                step += growth;
            }

            _phases[p] = phase - Math.Floor(phase);
            _levels[p] = level;
        }
    }
}
