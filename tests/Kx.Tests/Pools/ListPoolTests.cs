using KX;

namespace Kx.Tests.Pools;

public class ListPoolTests
{
    [Fact]
    public void ListDisposedTwiceIsReusedOnceAndEmpty()
    {
        var list = ListPool<string>.Get(["a", "b"]);
        list.Dispose();
        list.Dispose();
        using var next = ListPool<string>.Get();
        using var other = ListPool<string>.Get();
        Assert.Same(list, next);
        Assert.Empty(next);
        Assert.NotSame(next, other);
    }

    [Fact]
    public void SetDisposedTwiceIsReusedOnceAndEmpty()
    {
        var set = HashSetPool<string>.Get();
        set.Add("a");
        set.Dispose();
        set.Dispose();
        using var next = HashSetPool<string>.Get();
        using var other = HashSetPool<string>.Get();
        Assert.Same(set, next);
        Assert.Empty(next);
        Assert.NotSame(next, other);
    }
}
