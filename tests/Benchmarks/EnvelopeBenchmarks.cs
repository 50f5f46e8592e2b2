using BenchmarkDotNet.Attributes;
using Pimm.Shared.Wire;
using ProtoBuf;

namespace Pimm.Benchmarks;

/// <summary>
/// A small reply on its way from the server's object to the client's. With frames around it, it should keep 70 % of the serializer's own
/// rate.
/// </summary>
[MemoryDiagnoser]
public class EnvelopeBenchmarks
{
    private readonly SCMessage _message = new() { iCmd = GAMECMD.CMD_PING, scPing = new() { iTimeMilliseconds = 1_800_000_000_000 } };
    private readonly byte[] _frame = new byte[Frame.MaxSize];
    private readonly byte[] _body = new byte[Frame.MaxBodySize];
    private readonly CircleQueue _received = new(614_400);
    private readonly MemoryStream _stream;

    public EnvelopeBenchmarks() => _stream = new MemoryStream(_frame, Frame.HeaderSize, Frame.MaxBodySize);

    [Benchmark(Baseline = true)]
    public SCMessage Serializer_alone()
    {
        _stream.Position = 0;
        MessageCodec.Write(_stream, _message);
        return MessageCodec.Read<SCMessage>(new(_frame, Frame.HeaderSize, (int)_stream.Position));
    }

    [Benchmark]
    public SCMessage With_frames()
    {
        _stream.Position = 0;
        MessageCodec.Write(_stream, _message);
        Frame.WriteHeader(_frame, (int)_stream.Position);
        _received.PushData(_frame, 0, Frame.HeaderSize + (int)_stream.Position);
        Frame.TakeBody(_received, _body, out var size);
        return MessageCodec.Read<SCMessage>(new(_body, 0, size));
    }

    /// <summary>The library's serializer that works by reflection, to tell whether the compiled one still pays.</summary>
    [Benchmark]
    public SCMessage Reflecting_serializer()
    {
        _stream.Position = 0;
        Serializer.Serialize(_stream, _message);
        return Serializer.Deserialize<SCMessage>(_frame.AsSpan(Frame.HeaderSize, (int)_stream.Position));
    }
}
