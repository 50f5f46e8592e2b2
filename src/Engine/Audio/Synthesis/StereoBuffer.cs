namespace Pimm.Engine.Audio.Synthesis;

/// <summary>Two channels of samples that grow as sound is added.</summary>
internal sealed class StereoBuffer(int capacity)
{
    private float[] _left = new float[capacity];
    private float[] _right = new float[capacity];

    public int Length { get; private set; }

    public Span<float> Left => _left.AsSpan(0, Length);

    public Span<float> Right => _right.AsSpan(0, Length);

    public void Clear()
    {
        Left.Clear();
        Right.Clear();
        Length = 0;
    }

    public void Reserve(int length)
    {
        if (length > _left.Length)
        {
            var capacity = Math.Max(length, _left.Length * 2);
            Array.Resize(ref _left, capacity);
            Array.Resize(ref _right, capacity);
        }

        Length = Math.Max(Length, length);
    }

    public void Add(ReadOnlySpan<float> mono, int at, float left, float right)
    {
        Reserve(at + mono.Length);
        AddScaled(mono, _left.AsSpan(at), left);
        AddScaled(mono, _right.AsSpan(at), right);
    }

    public void Add(StereoBuffer other, int at, float gain, float balance = 0f)
    {
        Reserve(at + other.Length);
        AddScaled(other.Left, _left.AsSpan(at), gain * Math.Min(1f, 1f - balance));
        AddScaled(other.Right, _right.AsSpan(at), gain * Math.Min(1f, 1f + balance));
    }

    /// <summary>Puts what rings on after the end of a loop over its beginning, where it belongs.</summary>
    public void Fold(int period)
    {
        for (var i = period; i < Length; i++)
        {
            _left[i % period] += _left[i];
            _right[i % period] += _right[i];
            _left[i] = 0f;
            _right[i] = 0f;
        }

        Reserve(period);
        Length = period;
    }

    public void CutTo(int length)
    {
        _left.AsSpan(length, Length - length).Clear();
        _right.AsSpan(length, Length - length).Clear();
        Length = length;
    }

    private static void AddScaled(ReadOnlySpan<float> from, Span<float> to, float gain)
    {
        to = to[..from.Length];
        for (var i = 0; i < from.Length; i++)
        {
            to[i] += gain * from[i];
        }
    }
}
