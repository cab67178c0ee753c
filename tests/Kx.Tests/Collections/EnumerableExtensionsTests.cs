using KX.Engine;

namespace Kx.Tests;

public class EnumerableExtensionsTests
{
    public EnumerableExtensionsTests() => GlobalRandom.Seed(1);

    [Fact]
    public void EveryOrderComesUpEquallyOften()
    {
        var lazy = new Dictionary<string, int>();
        var inPlace = new Dictionary<string, int>();
        for (var i = 0; i < 6000; i++)
        {
            Count(lazy, new List<char> { 'a', 'b', 'c' }.Shuffle());
            Count(inPlace, new[] { 'a', 'b', 'c' }.Shuffle());
        }

        Assert.Equal(6, lazy.Count);
        Assert.Equal(6, inPlace.Count);
        Assert.All(lazy.Values.Concat(inPlace.Values), times => Assert.InRange(times, 850, 1150));

        static void Count(Dictionary<string, int> orders, IEnumerable<char> order)
        {
            var text = string.Concat(order);
            orders[text] = orders.GetValueOrDefault(text) + 1;
        }
    }

    [Fact]
    public void TheLazyShuffleReadsItsSourceAtEachTraversal()
    {
        var source = new List<int>(Enumerable.Range(0, 50));
        var shuffled = source.Shuffle();
        source.Add(50);

        var first = shuffled.ToList();
        Assert.Equal(Enumerable.Range(0, 51), first.Order());
        Assert.NotEqual(first, shuffled.ToList());
        Assert.Empty(new List<int>().Shuffle());
    }

    [Fact]
    public void TheArrayFormReordersTheArrayItself()
    {
        int[] source = [.. Enumerable.Range(0, 50)];
        Assert.Same(source, source.Shuffle());
        Assert.NotEqual(Enumerable.Range(0, 50), source);
        Assert.Equal(Enumerable.Range(0, 50), source.Order());
    }

    [Fact]
    public void ReverseLeavesItsSourceAlone()
    {
        string[] source = ["a", "b", "c"];
        Assert.Equal(["c", "b", "a"], source.Reverse());
        Assert.Equal(["a", "b", "c"], source);
    }
}
