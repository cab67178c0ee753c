/*
 * Checks the pools of PoolItem objects that are kept per key: numbering, order of reuse, taking
 * back and tracking. Pool is static but keeps separate pools for each thread, so the tests start
 * by clearing it and use one shared key, the Bullet type. Bullet counts the calls of OnNewPool,
 * which shows whether an item was prepared in advance or made on demand.
 */
using KX;
using VL2.Extensions;

namespace Simulation.Tests.Extensions;

public class PoolTests
{
    private static readonly Type key = typeof(Bullet);

    /// <summary>
    /// xUnit creates a new instance for each test, so pools left by an earlier test are dropped
    /// before the next one begins.
    /// </summary>
    public PoolTests() => Pool.Clear();

    [Fact]
    public void ItemsAreNumberedAndTheOneIdleForLongestGoesFirst()
    {
        Pool.CreatePool<Bullet>(key, 3);
        // The second call for a key changes nothing: the counts below show three prepared items,
        // not five.
        Pool.CreatePool<Bullet>(key, 5);
        Bullet[] bullets = [.. Enumerable.Range(0, 4).Select(_ => PoolItem.Spawn<Bullet>(3))];
        Assert.Equal([1, 2, 3, 4], bullets.Select(bullet => bullet.poolIndex));
        // OnNewPool has run twice for the three prepared items and once for the fourth, made when
        // the pool was empty.
        Assert.Equal([2, 2, 2, 1], bullets.Select(bullet => bullet.timesHandedOut));

        // Items queue up in the order of their return. The second return of bullets[1] is ignored,
        // so it keeps its place in front and the count is 2.
        Pool.Recycle(bullets[1]);
        Pool.Recycle(bullets[0]);
        Pool.Recycle(bullets[1]);
        Assert.Equal(2, Pool.Count(key));
        // The flag is false while an item lies idle and true once the pool has handed it out.
        Assert.False(bullets[1].inPool);
        Assert.Same(bullets[1], Pool.Spawn<Bullet>(key));
        Assert.Same(bullets[0], Pool.Spawn<Bullet>(key));
        Assert.True(bullets[1].inPool);
    }

    [Fact]
    public void WithoutAPoolEveryItemIsNewAndNotTakenBack()
    {
        // Without CreatePool the item belongs to no pool: it has number 0, OnNewPool isn't called
        // and Recycle doesn't keep it.
        var bullet = Pool.Spawn<Bullet>(key)!;
        Assert.True(bullet is { inPool: false, poolIndex: 0, timesHandedOut: 0 });
        Pool.Recycle(bullet);
        Assert.NotSame(bullet, Pool.Spawn<Bullet>(key));
        Assert.Equal(0, Pool.Count(key));
        Assert.Null(Pool.Spawn<Bullet>(null));
    }

    [Fact]
    public void AllItemsOfAKeyAreTakenBackUnlessForgotten()
    {
        Pool.CreatePool<Bullet>(key, 3);
        Pool.Spawn<Bullet>(key);
        Pool.Spawn<Bullet>(key);
        Pool.RecycleAll(key);
        Assert.Equal(3, Pool.Count(key));

        Pool.Spawn<Bullet>(key);
        // ClearPool forgets the item that is out but keeps the two idle ones, so RecycleAll finds
        // nothing to add and the count stays 3 - 1 = 2.
        Pool.ClearPool(key);
        Pool.RecycleAll(key);
        Assert.Equal(2, Pool.Count(key));
    }

    [Fact]
    public void AWarmPoolAllocatesNothing()
    {
        Pool.CreatePool<Bullet>(key, 10);
        HandOutAndTakeBack();

        var before = GC.GetAllocatedBytesForCurrentThread();
        HandOutAndTakeBack();
        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());

        static void HandOutAndTakeBack()
        {
            for (var i = 0; i < 10; i++) Pool.Spawn<Bullet>(key);
            Pool.RecycleAll(key);
        }
    }

    [Fact]
    public void AnItemFromBeforeClearStaysOutOfTheNewPool()
    {
        var old = PoolItem.Spawn<Bullet>(1);
        Pool.Clear();
        // The new pool has the same key but starts empty, so its first item gets number 1 and the
        // old one must not turn up.
        Pool.CreatePool<Bullet>(key, 0);
        Pool.Recycle(old);
        Assert.False(old.inPool);
        Assert.Equal(1, Pool.Spawn<Bullet>(key)!.poolIndex);
        Assert.NotSame(old, Pool.Spawn<Bullet>(key));
    }

    [Fact]
    public void MatchesOnDifferentThreadsDontShareTheirPools()
    {
        Pool.CreatePool<Bullet>(key, 3);
        var firstElsewhere = 0;
        var other = new Thread(() => firstElsewhere = PoolItem.Spawn<Bullet>(1).poolIndex);
        other.Start();
        // Waiting for the thread makes its result visible here before it is compared.
        other.Join();
        Assert.Equal((1, 3), (firstElsewhere, Pool.Count(key)));
    }

    [Fact]
    public void OnlyNewItemsAreRegisteredWithTheLeakTracker()
    {
        WeakReferenceInfo.enabled = true;
        Pool.CreatePool<Bullet>(key, 2);
        // ToList runs the spawns at once, while tracking is on. Two prepared items and one new
        // make three entries, so handing out a prepared item adds none.
        var bullets = Enumerable.Range(0, 3).Select(_ => Pool.Spawn<Bullet>(key)).ToList();
        WeakReferenceInfo.enabled = false;
        Assert.Equal(bullets.Count, WeakReferenceInfo.GetAliveTypes(withStack: false).Count(key.FullName!.Equals));
        WeakReferenceInfo.Clear();
    }

    private class Bullet : PoolItem
    {
        public int timesHandedOut;

        public override void OnNewPool() => timesHandedOut++;
    }
}
