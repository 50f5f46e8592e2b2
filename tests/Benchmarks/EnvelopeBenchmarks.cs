using BenchmarkDotNet.Attributes;
using Pimm.Shared.Protocol;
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
    private readonly SCMessage mMessage = new() { iCmd = GAMECMD.CMD_PING, scPing = new() { iTimeMilliseconds = 1_800_000_000_000 } };
    private readonly byte[] mFrame = new byte[Frame.MaxSize];
    private readonly byte[] mBody = new byte[Frame.MaxBodySize];
    private readonly CircleQueue mReceived = new(614_400);
    private readonly MemoryStream mStream;

    public EnvelopeBenchmarks() => mStream = new MemoryStream(mFrame, Frame.HeaderSize, Frame.MaxBodySize);

    [Benchmark(Baseline = true)]
    public SCMessage Serializer_alone()
    {
        mStream.Position = 0;
        MessageCodec.Write(mStream, mMessage);
        return MessageCodec.Read<SCMessage>(new(mFrame, Frame.HeaderSize, (int)mStream.Position));
    }

    [Benchmark]
    public SCMessage With_frames()
    {
        mStream.Position = 0;
        MessageCodec.Write(mStream, mMessage);
        Frame.WriteHeader(mFrame, (int)mStream.Position);
        mReceived.PushData(mFrame, 0, Frame.HeaderSize + (int)mStream.Position);
        Frame.TakeBody(mReceived, mBody, out var size);
        return MessageCodec.Read<SCMessage>(new(mBody, 0, size));
    }

    /// <summary>The library's serializer that works by reflection, to tell whether the compiled one still pays.</summary>
    [Benchmark]
    public SCMessage Reflecting_serializer()
    {
        mStream.Position = 0;
        Serializer.Serialize(mStream, mMessage);
        return Serializer.Deserialize<SCMessage>(mFrame.AsSpan(Frame.HeaderSize, (int)mStream.Position));
    }
}
