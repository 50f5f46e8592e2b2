using System.Buffers.Binary;
using System.Runtime.InteropServices;
using Concentus;

namespace Pimm.Engine;

/// <summary>A piece of sound: 16-bit samples at 48 kHz, one channel or two side by side.</summary>
public sealed class AudioClip : Asset, IPackedAsset<AudioClip>
{
    public const int Rate = 48000;

    private const int HeaderLength = 44;

    private readonly Lazy<Task>? _unpacking;
    private short[] _samples = [];
    private volatile int _ready;

    public AudioClip(string name, int channels, short[] samples)
    {
        ArgumentOutOfRangeException.ThrowIfLessThan(channels, 1);
        ArgumentOutOfRangeException.ThrowIfGreaterThan(channels, 2);
        if (samples.Length % channels != 0)
        {
            throw new ArgumentException("The samples don't fill the last moment of both channels.", nameof(samples));
        }

        Name = name;
        Channels = channels;
        Length = samples.Length / channels;
        (_samples, _ready) = (samples, samples.Length);
    }

    private AudioClip(string name, PackedMusic music)
    {
        Name = name;
        Channels = music.Channels;
        Length = music.Length;
        _unpacking = new Lazy<Task>(() => Task.Run(() => Unpack(music)));
    }

    public static string Folder => "sounds";

    public int Channels { get; }

    /// <summary>With two channels: left, right, left, right. Packed music is waited for.</summary>
    public short[] Samples
    {
        get
        {
            _unpacking?.Value.Wait();
            return _samples;
        }
    }

    /// <summary>Samples of one channel.</summary>
    public int Length { get; }

    public double Seconds => (double)Length / Rate;

    /// <summary>What can be heard already. Music is unpacked when somebody listens, much faster than it plays.</summary>
    internal ReadOnlySpan<short> SamplesSoFar
    {
        get
        {
            _ = _unpacking?.Value;
            var ready = _ready;
            return _samples.AsSpan(0, ready);
        }
    }

    /// <summary>One channel as numbers from -1 to 1. A clip with one channel gives it for both.</summary>
    public float[] Channel(int channel)
    {
        var offset = Channels == 1 ? 0 : channel;
        var result = new float[Length];
        for (var i = 0; i < result.Length; i++)
        {
            result[i] = Samples[i * Channels + offset] / 32768f;
        }

        return result;
    }

    /// <summary>The clip as a WAV file, the form in which effects are stored.</summary>
    public byte[] ToWav()
    {
        var data = MemoryMarshal.AsBytes<short>(Samples);
        var wav = new byte[HeaderLength + data.Length];
        var header = wav.AsSpan(0, HeaderLength);
        "RIFF"u8.CopyTo(header);
        BinaryPrimitives.WriteInt32LittleEndian(header[4..], wav.Length - 8);
        "WAVEfmt "u8.CopyTo(header[8..]);
        BinaryPrimitives.WriteInt32LittleEndian(header[16..], 16);
        BinaryPrimitives.WriteInt16LittleEndian(header[20..], 1);
        BinaryPrimitives.WriteInt16LittleEndian(header[22..], (short)Channels);
        BinaryPrimitives.WriteInt32LittleEndian(header[24..], Rate);
        BinaryPrimitives.WriteInt32LittleEndian(header[28..], Rate * Channels * 2);
        BinaryPrimitives.WriteInt16LittleEndian(header[32..], (short)(Channels * 2));
        BinaryPrimitives.WriteInt16LittleEndian(header[34..], 16);
        "data"u8.CopyTo(header[36..]);
        BinaryPrimitives.WriteInt32LittleEndian(header[40..], data.Length);
        data.CopyTo(wav.AsSpan(HeaderLength));
        return wav;
    }

    /// <summary>The clip in a fourteenth of the space. It loses nothing that one hears, but the start of an effect would come late.</summary>
    /// <param name="isLoop">Its end leads over into its beginning.</param>
    public byte[] ToPackedMusic(bool isLoop) => PackedMusic.Pack(this, isLoop);

    /// <summary>Reads what <see cref="ToWav"/> or <see cref="ToPackedMusic"/> wrote.</summary>
    public static AudioClip Read(string name, ReadOnlyMemory<byte> data)
    {
        if (PackedMusic.Is(data.Span))
        {
            return new AudioClip(name, PackedMusic.Read(data.Span));
        }

        var wav = data.Span;
        if (wav.Length < HeaderLength
            || !wav.StartsWith("RIFF"u8)
            || !wav[8..].StartsWith("WAVEfmt "u8)
            || !wav[36..].StartsWith("data"u8)
            || BinaryPrimitives.ReadInt16LittleEndian(wav[20..]) != 1
            || BinaryPrimitives.ReadInt16LittleEndian(wav[22..]) is not (1 or 2)
            || BinaryPrimitives.ReadInt32LittleEndian(wav[24..]) != Rate
            || BinaryPrimitives.ReadInt16LittleEndian(wav[34..]) != 16)
        {
            throw new InvalidDataException("not a WAV file of 48 kHz and 16 bits");
        }

        int channels = BinaryPrimitives.ReadInt16LittleEndian(wav[22..]);
        var length = BinaryPrimitives.ReadInt32LittleEndian(wav[40..]);
        if (length < 0 || length > wav.Length - HeaderLength || length % (channels * 2) != 0)
        {
            throw new InvalidDataException("the WAV file has been cut off");
        }

        return new AudioClip(name, channels, MemoryMarshal.Cast<byte, short>(wav.Slice(HeaderLength, length)).ToArray());
    }

    private void Unpack(PackedMusic music)
    {
        _samples = new short[Length * Channels];
        try
        {
            music.Unpack(_samples, ready => _ready = ready);
        }
        catch (OpusException fault)
        {
            Log.Error($"The music {Name} breaks off: {fault.Message}");
        }
    }
}
