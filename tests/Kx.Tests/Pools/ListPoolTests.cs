using KX;

namespace Kx.Tests.Pools;

public class ListPoolTests
{
    public ListPoolTests() => ListPoolBase.Destroy();

    [Fact]
    public void AReleasedListComesBackEmptyWithItsRoom()
    {
        var list = ListPool<int>.Get();
        list.AddRange(Enumerable.Range(0, 100));
        var variable = list;
        ListPool<int>.Release(ref variable!);
        ListPool<int>.Release(ref variable);

        Assert.Null(variable);
        Assert.Same(list, ListPool<int>.Get());
        Assert.Empty(list);
        Assert.True(list.Capacity >= 100);
        Assert.NotSame(list, ListPool<int>.Get());
    }

    [Fact]
    public void SetsArePooledToo()
    {
        var set = HashSetPool<string>.Get();
        set.Add("one");
        HashSetPool<string>.Release(set);
        Assert.Same(set, HashSetPool<string>.Get());
        Assert.Empty(set);
    }

    [Fact]
    public void DestroyForgetsIdleListsAndTakesBackThoseInUse()
    {
        var (idle, held) = (ListPool<int>.Get(), ListPool<int>.Get());
        ListPool<int>.Release(idle);
        ListPoolBase.Destroy();

        ListPool<int>.Release(held);
        Assert.Same(held, ListPool<int>.Get());
        Assert.NotSame(idle, ListPool<int>.Get());
    }

    [Fact]
    public void ReleaseAllForgetsOneElementTypeOnly()
    {
        var (numbers, texts) = (ListPool<int>.Get(), ListPool<string>.Get());
        ListPool<int>.Release(numbers);
        ListPool<string>.Release(texts);
        ListPool<int>.ReleaseAll();
        ListPool<int>.ReleaseAll();

        Assert.NotSame(numbers, ListPool<int>.Get());
        Assert.Same(texts, ListPool<string>.Get());
    }

    [Fact]
    public void ThreadsNeverShareAList()
    {
        Parallel.For(0, 20_000, i =>
        {
            if (i % 100 == 0) ListPoolBase.Destroy();
            var list = ListPool<int>.Get();
            list.Add(i);
            Assert.Equal([i], list);
            ListPool<int>.Release(list);
        });
    }
}
