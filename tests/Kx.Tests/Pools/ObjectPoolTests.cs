using KX;

namespace Kx.Tests.Pools;

public class ObjectPoolTests
{
    [Fact]
    public void TheLastObjectReleasedIsHandedOutFirst()
    {
        var store = new ObjectPoolInternal<object>(() => new object());
        var (first, second) = (store.Get(), store.Get());
        store.Release(first);
        store.Release(second);

        Assert.Equal((2, 0, 2), (store.countAll, store.countActive, store.countInactive));
        Assert.Same(second, store.Get());
        Assert.Same(first, store.Get());
        Assert.Equal(2, store.countAll);
    }

    [Fact]
    public void AReleasedNullIsReplacedByANewObject()
    {
        var store = new ObjectPoolInternal<object>(() => new object(), capacity: -1);
        store.Release(null!);
        Assert.NotNull(store.Get());
        Assert.Equal(0, store.countAll);
    }

    [Fact]
    public void ResetForgetsIdleObjects()
    {
        var idle = new Item();
        ObjectPool<Item>.Release(idle);
        ObjectPool<Item>.ResetAll();
        Assert.NotSame(idle, ObjectPool<Item>.Get());
    }

    [Fact]
    public void ItemsAreToldWhenTheyComeAndGo()
    {
        ObjectPoolEventable<Item>.Allocate(4);
        var item = ObjectPoolEventable<Item>.Get();
        ObjectPoolEventable<Item>.Release(item);
        Assert.Same(item, ObjectPoolEventable<Item>.Get());
        Assert.Equal(["get", "release", "get"], item.Told);
    }

    [Fact]
    public void ABlockingPoolClearsTheCallersVariable()
    {
        var pool = new BlockingObjectPool<Item>();
        var item = pool.Get();
        var variable = item;
        pool.Release(ref variable!);
        pool.Release(ref variable);

        Assert.Null(variable);
        Assert.Same(item, pool.Get());
        Assert.NotSame(item, pool.Get());
    }

    private sealed class Item : IObjectPoolItem
    {
        public readonly List<string> Told = [];
        public void OnPoolGet() => Told.Add("get");
        public void OnPoolRelease() => Told.Add("release");
    }
}
