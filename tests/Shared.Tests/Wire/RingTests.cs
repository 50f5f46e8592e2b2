using Pimm.Shared.Wire;

namespace Pimm.Shared.Tests.Wire;

public class RingTests
{
    private readonly List<string> _errors = [];

    [Fact]
    public void A_block_that_does_not_fit_is_refused_whole()
    {
        var queue = new CircleQueue(8, _errors.Add);

        Assert.False(queue.PushData(new byte[8], 0, 8));
        Assert.True(queue.PushData([1, 2, 3, 4, 5, 6, 7], 0, 7));
        Assert.False(queue.PushData([8], 0, 1));

        Assert.Equal(["Push Fail|8", "Push Fail|1"], _errors);
        Assert.Equal([1, 2, 3, 4, 5, 6, 7], Pop(queue, 100));
    }

    [Fact]
    public void Bytes_keep_their_order_around_the_end_of_the_storage()
    {
        var queue = new CircleQueue(8, _errors.Add);
        queue.PushData([0, 0, 0, 0, 1, 2], 0, 6);
        Assert.Equal([0, 0, 0, 0], Pop(queue, 4));

        Assert.True(queue.PushData([9, 3, 4, 5, 6], 1, 4));

        Assert.Equal(2, queue.GetWritePos());
        var size = 100;
        Assert.True(queue.PeekData(null, 0, ref size));
        Assert.Equal(6, size);
        Assert.Equal([1, 2, 3, 4, 5, 6], Pop(queue, 100));
        Assert.Equal(8, queue.GetFreeSize());
    }

    [Theory]
    [InlineData(0, -1)]
    [InlineData(-1, 2)]
    [InlineData(3, 2)]
    [InlineData(int.MaxValue, 1)]
    public void A_block_outside_its_array_changes_nothing(int offset, int size)
    {
        var queue = new CircleQueue(8, _errors.Add);
        queue.PushData([1, 2], 0, 2);

        Assert.False(queue.PushData(new byte[4], offset, size));

        Assert.Equal([$"Invalid Size|{size}"], _errors);
        Assert.Equal([1, 2], Pop(queue, 100));
    }

    [Fact]
    public void A_negative_size_takes_nothing_out()
    {
        var queue = new CircleQueue(8, _errors.Add);
        queue.PushData([1, 2], 0, 2);
        var size = -1;

        Assert.False(queue.PeekData(null, 0, ref size));
        Assert.False(queue.PopData(null, 0, ref size));

        Assert.Equal(["Invalid Size|-1", "Invalid Size|-1"], _errors);
        Assert.Equal(2, queue.GetDataSize());
    }

    [Fact]
    public void A_ring_of_references_grows_up_to_the_entry_that_is_set()
    {
        var ring = new circle_array<string>(4);
        Assert.Equal([0, 1, 2, -1], new[] { "a", "b", "c", "d" }.Select(ring.push));
        Assert.Equal("a", ring.pop());
        Assert.Equal("b", ring.pop());

        ring.set(2, "e");
        ring.set(3, "too far");

        Assert.Equal(3, ring.datasize());
        Assert.Equal(["c", null, "e", null], Enumerable.Range(0, 4).Select(ring.get));
        Assert.Equal(0, ring.freesize());
    }

    [Fact]
    public void A_ring_of_records_drops_what_does_not_fit()
    {
        var queue = new CommonQueue<int>(3);
        for (var round = 0; round < 3; round++)
        {
            queue.Add(1);
            queue.Add(2);
            queue.Add(3);

            Assert.Equal(2, queue.GetDataSize());
            Assert.False(queue.Get(2, out _));
            Assert.True(queue.Pop(out var first));
            Assert.True(queue.Pop(out var second));
            Assert.False(queue.Pop(out _));
            Assert.Equal((1, 2), (first, second));
        }
    }

    private static byte[] Pop(CircleQueue queue, int size)
    {
        var data = new byte[size];
        Assert.True(queue.PopData(data, 0, ref size));
        return data[..size];
    }
}
