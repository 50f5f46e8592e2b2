namespace Pimm.Engine.Audio.Synthesis.Sources;

/// <summary>
/// A plucked string: a pulse runs round a loop as long as one period and loses its highs on the way.
/// </summary>
internal sealed class PluckedString : Source
{
    private const float PluckPoint = 0.17f; // share of the string; the overtones with a node there stay silent

    private readonly float[] _string;
    private readonly float _loss;
    private readonly float _softness;
    private readonly float _tuning;
    private int _place;
    private float _last;
    private float _tunerInput;
    private float _tunerOutput;

    /// <param name="softness">0 is steel, 1 is nylon.</param>
    public PluckedString(float hertz, float decay, float softness, uint seed)
    {
        _softness = 0.04f + 0.46f * softness;
        var period = AudioClip.Rate / hertz;
        var delay = period - _softness - 0.5f;
        var length = Math.Max((int)delay, 2);
        var rest = delay - length + 0.5f; // between a half and one and a half samples, where the all-pass is well behaved
        _tuning = (1f - rest) / (1f + rest);
        _loss = MathF.Pow(1e-3f, period / AudioClip.Rate / decay);
        _string = new float[length];
        Pluck(softness, seed);
    }

    public override void Fill(Span<float> block, float fromHertz, float toHertz)
    {
        for (var i = 0; i < block.Length; i++)
        {
            var output = _string[_place];
            block[i] = output;
            var softened = _loss * (output + _softness * (_last - output));
            _last = output;
            var tuned = _tuning * (softened - _tunerOutput) + _tunerInput;
            _tunerInput = softened;
            _tunerOutput = tuned;
            _string[_place] = tuned;
            _place = _place + 1 == _string.Length ? 0 : _place + 1;
        }
    }

    // A finger moves a part of the string: that gives every note the same colour, and a little noise the touch of a nail.
    private void Pluck(float softness, uint seed)
    {
        var smooth = 0f;
        var sum = 0f;
        for (var i = 0; i < _string.Length; i++)
        {
            var pulse = i < _string.Length * PluckPoint ? 1f : 0f;
            smooth += (1f - 0.8f * softness) * (pulse + 0.15f * Dice.Roll(seed, (uint)i) - smooth);
            _string[i] = smooth;
            sum += smooth;
        }

        for (var i = 0; i < _string.Length; i++)
        {
            _string[i] -= sum / _string.Length;
        }
    }
}
