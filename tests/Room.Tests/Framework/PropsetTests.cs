using Pimm.Room.Framework;

namespace Pimm.Room.Tests.Framework;

public sealed class PropsetTests
{
    [Fact]
    public void A_key_holds_a_value_of_each_kind()
    {
        var set = new FastPropset2();
        Assert.Equal((7, PropType.None, 0, false), (set.getInt(4, 7), set.getType(4), set.getIntPropCount(), set.checkInitPropType(4)));

        set.setInt(4, 10);
        Assert.Equal(PropType.Int, set.getType(4));
        set.setObject(4, this);
        Assert.Equal(PropType.Object, set.getType(4));
        set.setFloat(4, 2.5f);
        Assert.Equal(PropType.Float, set.getType(4));
        set.setInt64(4, 1L << 40);
        Assert.Equal(PropType.Int64, set.getType(4));
        set.setString(4, null);
        Assert.Equal(PropType.Text, set.getType(4));
        Assert.Equal((10, 2.5f, 1L << 40, "none"), (set.getInt(4, 0), set.getFloat(4, 0), set.getInt64(4, 0), set.getString(4, "none")));
        Assert.Same(this, set.getObject(4));
    }

    [Fact]
    public void Sums_and_copies_go_their_own_way()
    {
        var (first, second) = (new FastPropset2(), new FastPropset2());
        first.setInt(4, 1);
        first.setInt(282, 5);
        first.setObject(18, this);
        second.setInt(4, 2);
        second.setInt(-1, 3);
        second.setInt(100_000, 4);

        var sum = first + second;
        Assert.Equal([2, 5, 3, 4], new[] { 4, 282, -1, 100_000 }.Select(key => sum.getInt(key, 0)));
        Assert.Equal(4, sum.getIntPropCount());
        Assert.Same(this, sum.getObject(18));
        Assert.Equal((1, 2), (first.getInt(4, 0), second.getInt(4, 0)));

        sum.CopyFrom(second);
        second.setInt(4, 9);
        Assert.Equal((2, 0, null), (sum.getInt(4, 0), sum.getInt(282, 0), sum.getObject(18)));
    }
}
