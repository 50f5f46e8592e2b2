using System.Buffers.Binary;
using Concentus;
using Concentus.Enums;

namespace Pimm.Engine;

/// <summary>
/// Music as it is stored: Opus packets of 20 ms. The codec needs a run-up, so before its beginning stands what is heard there: silence, or
/// with a loop its end. Unpacked, the piece has exactly its own samples again, and nobody hears where a loop begins anew.
/// </summary>
internal sealed class PackedMusic
{
    private const int HeaderLength = 9;
    private const int PacketLength = AudioClip.Rate / 50;
    private const int RunUp = 4 * PacketLength;

    /// <summary>How many samples pass before one that went in comes out.</summary>
    private const int Delay = 312;

    private const int BitsPerSecond = 112_000;
    private const int LargestPacket = 1275;

    private readonly List<byte[]> _packets;

    private PackedMusic(int channels, int length, List<byte[]> packets) => (Channels, Length, _packets) = (channels, length, packets);

    private static ReadOnlySpan<byte> Mark => "OPUS"u8;

    public int Channels { get; }

    /// <summary>Samples of one channel.</summary>
    public int Length { get; }

    public static bool Is(ReadOnlySpan<byte> data) => data.StartsWith(Mark);

    public static byte[] Pack(AudioClip clip, bool isLoop)
    {
        // What a system has installed would pack differently elsewhere.
        OpusCodecFactory.AttemptToUseNativeLibrary = false;
        using var encoder = OpusCodecFactory.CreateEncoder(AudioClip.Rate, clip.Channels, OpusApplication.OPUS_APPLICATION_AUDIO);
        (encoder.Bitrate, encoder.UseVBR) = (BitsPerSecond, true);
        if (encoder.Lookahead != Delay)
        {
            throw new NotSupportedException($"Opus delays by {encoder.Lookahead} samples.");
        }

        using var packed = new MemoryStream();
        Span<byte> header = stackalloc byte[HeaderLength];
        Mark.CopyTo(header);
        header[Mark.Length] = (byte)clip.Channels;
        BinaryPrimitives.WriteInt32LittleEndian(header[(Mark.Length + 1)..], clip.Length);
        packed.Write(header);

        var (samples, moment, packet) = (clip.Samples, new short[PacketLength * clip.Channels], new byte[LargestPacket]);
        for (var start = -RunUp; start < clip.Length + Delay; start += PacketLength)
        {
            for (var i = 0; i < moment.Length; i++)
            {
                var place = start * clip.Channels + i;
                moment[i] = isLoop ? samples[(place % samples.Length + samples.Length) % samples.Length] : samples.ElementAtOrDefault(place);
            }

            var length = encoder.Encode(moment, PacketLength, packet, packet.Length);
            packed.WriteByte((byte)length);
            packed.WriteByte((byte)(length >> 8));
            packed.Write(packet, 0, length);
        }

        return packed.ToArray();
    }

    /// <exception cref="InvalidDataException">Something is missing.</exception>
    public static PackedMusic Read(ReadOnlySpan<byte> data)
    {
        if (data.Length < HeaderLength || data[Mark.Length] is not ((1 or 2) and var channels)
            || BinaryPrimitives.ReadInt32LittleEndian(data[(Mark.Length + 1)..]) is not (>= 0 and var length))
        {
            throw new InvalidDataException("not a piece of packed music");
        }

        var packets = new List<byte[]>();
        for (var rest = data[HeaderLength..]; rest.Length > 0;)
        {
            var size = rest.Length < 2 ? rest.Length : BinaryPrimitives.ReadUInt16LittleEndian(rest) + 2;
            if (size < 3 || size > rest.Length)
            {
                throw new InvalidDataException("the music has been cut off");
            }

            packets.Add(rest[2..size].ToArray());
            rest = rest[size..];
        }

        return (long)packets.Count * PacketLength >= (long)RunUp + Delay + length
            ? new PackedMusic(channels, length, packets)
            : throw new InvalidDataException("the music has been cut off");
    }

    /// <param name="samples">Takes the whole piece.</param>
    /// <param name="tell">Hears how many samples are there, again and again.</param>
    public void Unpack(short[] samples, Action<int> tell)
    {
        OpusCodecFactory.AttemptToUseNativeLibrary = false;
        using var decoder = OpusCodecFactory.CreateDecoder(AudioClip.Rate, Channels);
        var moment = new short[PacketLength * Channels];
        var start = -(RunUp + Delay) * Channels;
        foreach (var packet in _packets)
        {
            decoder.Decode(packet, moment, PacketLength);
            var (from, to) = (Math.Max(start, 0), Math.Min(start + moment.Length, samples.Length));
            if (from < to)
            {
                moment.AsSpan(from - start, to - from).CopyTo(samples.AsSpan(from));
                tell(to);
            }

            start += moment.Length;
        }
    }
}
