using Pimm.Shared.Wire;

namespace Pimm.Shared.Tests.Wire;

public class FrameTests
{
    private readonly CircleQueue _received = new(100_000);
    private readonly byte[] _body = new byte[Frame.MaxBodySize];

    [Fact]
    public void Frames_come_out_whole_wherever_the_stream_was_cut()
    {
        byte[][] bodies = [[8, 1], [], [8, 2, 3], [9]];
        byte[] stream = [.. bodies.SelectMany(Framed)];

        for (var cut = 0; cut <= stream.Length; cut++)
        {
            _received.PushData(stream, 0, cut);
            var taken = TakeAll();
            _received.PushData(stream, cut, stream.Length - cut);
            taken.AddRange(TakeAll());

            Assert.Equal(bodies, taken);
            Assert.Equal(0, _received.GetDataSize());
        }
    }

    [Fact]
    public void An_empty_body_waits_for_the_byte_behind_it()
    {
        _received.PushData([0, 2], 0, 2);
        Assert.Equal(Frame.Cut.Incomplete, Frame.TakeBody(_received, _body, out _));
    }

    [Fact]
    public void The_largest_frame_holds_32765_bytes()
    {
        var body = new byte[Frame.MaxBodySize];
        body[^1] = 1;
        _received.PushData(Framed(body), 0, 32767);

        Assert.Equal([body], TakeAll());
        Assert.Throws<ArgumentOutOfRangeException>(() => Framed(new byte[Frame.MaxBodySize + 1]));
    }

    [Theory]
    [InlineData(0x00, 0x00, -2)]
    [InlineData(0x00, 0x01, -1)]
    [InlineData(0x80, 0x00, -32770)]
    [InlineData(0xFF, 0xFF, -3)]
    public void A_length_that_no_frame_has_breaks_the_stream(byte high, byte low, int claimed)
    {
        _received.PushData([high, low, 0], 0, 3);

        Assert.Equal(Frame.Cut.Broken, Frame.TakeBody(_received, _body, out var size));
        Assert.Equal(claimed, size);
    }

    private static byte[] Framed(byte[] body)
    {
        byte[] frame = [0, 0, .. body];
        Frame.WriteHeader(frame, body.Length);
        return frame;
    }

    private List<byte[]> TakeAll()
    {
        var bodies = new List<byte[]>();
        while (Frame.TakeBody(_received, _body, out var size) == Frame.Cut.Whole)
        {
            bodies.Add(_body[..size]);
        }

        return bodies;
    }
}
