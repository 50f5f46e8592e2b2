namespace Pimm.Engine;

/// <summary>One playing of a clip. The game's thread says how loud it should be; the mixer glides there, so that nothing clicks.</summary>
internal sealed class Voice(AudioClip clip, bool loop, float left, float right, float glide)
{
    private int _place;

    // Loops fade in too: they begin in the middle of what rings on from their end.
    private float _left = loop || glide > 0 ? 0 : left;
    private float _right = loop || glide > 0 ? 0 : right;

    private float _wantedLeft = left;
    private float _wantedRight = right;
    private float _glide = glide;
    private bool _isEnding;
    private Voice? _fanfare;

    /// <summary>Whoever started it counts it as over, though its last samples may still fade.</summary>
    public bool IsOver { get; private set; }

    /// <summary>Nothing of it is heard any more: the mixer drops it.</summary>
    public bool IsSilent { get; private set; }

    public bool IsPaused { get; private set; }

    public void SetVolume(float left, float right)
    {
        if (!_isEnding)
        {
            (_wantedLeft, _wantedRight) = (left, right);
        }
    }

    public void Pause(bool paused) => IsPaused = paused;

    public void End(float seconds)
    {
        (_wantedLeft, _wantedRight, _glide) = (0, 0, seconds);
        _isEnding = true;
        IsOver = true;
    }

    /// <summary>Fades out within so many seconds, moves on in silence until the other one is over, and fades in again.</summary>
    public void MakeRoomFor(Voice fanfare, float seconds) => (_fanfare, _glide) = (fanfare, seconds);

    /// <summary>Adds the next samples to both channels, side by side.</summary>
    public void Mix(Span<float> output)
    {
        var makesRoom = _fanfare is { IsOver: false };
        var (wantedLeft, wantedRight) = IsPaused || makesRoom ? (0, 0) : (_wantedLeft, _wantedRight);
        if (IsPaused && _left == 0 && _right == 0)
        {
            IsSilent = _isEnding;
            return;
        }

        var step = 1f / (Math.Max(_glide, Mixer.ShortestGlide) * AudioClip.Rate);
        var samples = clip.SamplesSoFar;
        var channels = clip.Channels;
        for (var i = 0; i < output.Length; i += 2)
        {
            if (_place == clip.Length)
            {
                if (!loop || clip.Length == 0)
                {
                    IsOver = IsSilent = true;
                    return;
                }

                _place = 0;
            }

            var at = _place * channels;
            if (at >= samples.Length)
            {
                return; // it is still being unpacked, and goes on with the next samples
            }

            _left += Math.Clamp(wantedLeft - _left, -step, step);
            _right += Math.Clamp(wantedRight - _right, -step, step);
            output[i] += _left * samples[at] / 32768f;
            output[i + 1] += _right * samples[at + channels - 1] / 32768f;
            _place++;
        }

        if (_isEnding)
        {
            IsSilent = _left == 0 && _right == 0;
        }
        else if (!makesRoom && _left == wantedLeft && _right == wantedRight)
        {
            _glide = 0; // it was for the start only, or for a fanfare that is over
        }
    }

    /// <summary>Lets time pass without anybody listening.</summary>
    public void Skip(int samples)
    {
        if (_isEnding)
        {
            IsSilent = true;
        }
        else if (!IsPaused)
        {
            (_left, _right) = (_wantedLeft, _wantedRight);
            _place += samples;
            if (_place >= clip.Length)
            {
                _place = loop && clip.Length > 0 ? _place % clip.Length : clip.Length;
                IsOver = IsSilent = !loop || clip.Length == 0;
            }
        }
    }
}
