using Pimm.Game.Ui;

namespace Pimm.Game.Tests.Ui;

public sealed class ObjectPoolTests : UiTest
{
    private readonly Template _spark;
    private readonly ZqObjectPoolManager _pools;

    public ObjectPoolTests() => (_spark, _pools) = (Read("""<Object name="Spark"/>"""), ZqObjectPoolManager.GetInstance());

    [Fact]
    public void Copies_are_lent_taken_back_once_and_lent_again()
    {
        Assert.True(_pools.CreateObjectPool(_spark, 1, bAppend: true));
        var first = _pools.Aquire(_spark)!;
        var second = _pools.Aquire(_spark)!;
        Assert.Equal((true, false), (first.Object.Active, first.mbFree));
        Assert.Null(second.Object.Parent);

        _pools.Release(second);
        _pools.Release(first.Object);
        _pools.Release(first);
        Assert.Equal((false, _pools.Object), (first.Object.Active, first.Object.Parent));
        Assert.Same(first, _pools.Aquire(_spark));
        second.Object.Destroy();
        Assert.NotSame(second, _pools.Aquire(_spark));
        Assert.Null(_pools.Aquire("no such effect"));
    }

    [Fact]
    public void What_comes_back_after_a_clean_is_destroyed()
    {
        var (moved, left) = (_pools.Aquire(_spark)!, _pools.Aquire(_spark)!);
        moved.Object.SetParent(Root, keepWorld: false);
        left.Object.SetParent(_pools.Object, keepWorld: false);
        _pools.Clean();
        Assert.True(moved.Exists());
        Assert.False(left.Exists());
        _pools.Release(moved);
        Assert.False(moved.Exists());
    }

    [Fact]
    public void A_late_release_doesnt_take_the_copy_from_its_next_user()
    {
        var lent = _pools.Aquire(_spark)!;
        lent.DelayRelease(0.1f);
        _pools.Release(lent);
        Assert.Same(lent, _pools.Aquire(_spark));
        Host.Frames(10);
        Assert.False(lent.mbFree);

        lent.DelayRelease(0.1f);
        Host.Frames(10);
        Assert.True(lent.mbFree);
    }
}
