namespace Pimm.Engine.Audio.Synthesis.Sources;

/// <summary>White or pink noise. With a period it repeats itself, which makes loops without a seam.</summary>
internal sealed class Noise(bool isPink, uint seed, int period) : Source
{
    private int _place;
    private float _slow;
    private float _middle;
    private float _fast;

    public override void Fill(Span<float> block, float fromHertz, float toHertz)
    {
        for (var i = 0; i < block.Length; i++)
        {
            var white = Dice.Roll(seed, (uint)_place);
            _place = _place + 1 == period ? 0 : _place + 1;
            if (!isPink)
            {
                block[i] = white;
                continue;
            }

            // Three low passes side by side come within half a decibel of 3 dB an octave.
            _slow = 0.99765f * _slow + white * 0.0990460f;
            _middle = 0.96300f * _middle + white * 0.2965164f;
            _fast = 0.57000f * _fast + white * 1.0526913f;
            block[i] = 0.35f * (_slow + _middle + _fast + white * 0.1848f);
        }
    }
}
