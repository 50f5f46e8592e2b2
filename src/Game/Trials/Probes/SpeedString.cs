namespace Pimm.Game.Trials;

/// <summary>Shows numbers that change all the time without making garbage: everything is written into one buffer that never grows.</summary>
public sealed class SpeedString(int capacity)
{
    /// <summary>A sign and ten digits.</summary>
    private readonly char[] int_parser = new char[11];

    private readonly char[] _buffer = new char[capacity];

    private int _length;

    /// <summary>What is written, for a display that takes characters.</summary>
    public ReadOnlySpan<char> Characters => _buffer.AsSpan(0, _length);

    /// <summary>The whole buffer as a text of its own, blanks included.</summary>
    public string string_base => new(_buffer);

    /// <summary>Begins anew, with blanks behind whatever is written next.</summary>
    public void Clear()
    {
        Array.Fill(_buffer, ' ');
        _length = 0;
    }

    /// <exception cref="ArgumentException">The buffer is too short.</exception>
    public void Append(ReadOnlySpan<char> value)
    {
        value.CopyTo(_buffer.AsSpan(_length));
        _length += value.Length;
    }

    /// <inheritdoc cref="Append(ReadOnlySpan{char})"/>
    public void Append(int value)
    {
        var sign = value < 0 ? 1 : 0;
        int_parser[0] = '-';
        var count = sign + ToCharArray(value < 0 ? (uint)-(long)value : (uint)value, int_parser, sign);
        Append(int_parser.AsSpan(0, count));
    }

    /// <summary>Writes a number in decimal.</summary>
    /// <returns>How many digits it has.</returns>
    public static int ToCharArray(uint value, char[] buffer, int bufferIndex)
    {
        value.TryFormat(buffer.AsSpan(bufferIndex), out var digits, provider: System.Globalization.CultureInfo.InvariantCulture);
        return digits;
    }
}
