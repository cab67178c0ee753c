using VL2.Extensions;

namespace Simulation.Tests.Extensions;

public class IntrusiveListTests
{
    private readonly Unit a = new("a"), b = new("b"), c = new("c"), d = new("d"), x = new("x");
    private readonly IntrusiveList<Unit> list = new();

    public IntrusiveListTests()
    {
        foreach (var unit in new[] { a, b, c, d }) list.AddLast(unit);
    }

    [Fact]
    public void ItemsAreAddedWhereTheyAreWanted()
    {
        list.AddBefore(x, a);
        AssertHolds("xabcd");
        list.AddBefore(x, c);
        AssertHolds("abxcd");
        list.AddAfter(x, d);
        AssertHolds("abcdx");
        list.AddAfter(x, null);
        AssertHolds("xabcd");
        list.AddBefore(x, null);
        AssertHolds("abcdx");
        list.AddLast(x);
        AssertHolds("abcdx");
        list.AddFirst(x);
        AssertHolds("xabcd");
    }

    [Fact]
    public void AnItemIsInOneListAtMost()
    {
        var other = new IntrusiveList<Unit>();
        other.AddLast(b);
        other.AddLast(a);
        AssertHolds("cd");
        AssertHolds("ba", other);
    }

    [Fact]
    public void RemovedItemsLoseTheirLinks()
    {
        Assert.Same(a, list.RemoveFirst());
        Assert.Same(d, list.RemoveLast());
        c.Detach();
        AssertHolds("b");
        list.Remove(b);
        AssertHolds("");
        Assert.Null(list.RemoveFirst());
        Assert.Null(list.RemoveLast());
        Assert.All([a, b, c, d], unit => Assert.True(unit is { next: null, prev: null, root: null }));
    }

    [Fact]
    public void ItemsOfAClearedListCanBeAddedAgain()
    {
        list.Clear();
        AssertHolds("");
        list.AddLast(b);
        AssertHolds("b");
    }

    [Theory]
    [InlineData(-1, 0, "", "abcd")]
    [InlineData(0, 0, "", "abcd")]
    [InlineData(2, 2, "ab", "cd")]
    [InlineData(4, 4, "abcd", "")]
    [InlineData(5, 4, "abcd", "")]
    public void CuttingTakesAChainFromTheFront(int count, int taken, string chain, string rest)
    {
        Assert.Equal(taken, list.CutFirst(count, out var node));
        var names = "";
        for (; node != null; node = node.next)
        {
            names += node.name;
            Assert.Null(node.root);
        }
        Assert.Equal(chain, names);
        AssertHolds(rest);
        Assert.Equal(rest == "" ? 0 : 1, list.CutFirst(1, out _));
    }

    [Fact]
    public void RemoveFromKeepsTheItemAndCutsTheRest()
    {
        list.RemoveFrom(b);
        AssertHolds("ab");
        Assert.True(c is { root: null, prev: null } && c.next == d && d.root == null);
        list.RemoveFrom(b);
        AssertHolds("ab");
    }

    [Fact]
    public void AWalkFollowsTheLinksAsTheyAre()
    {
        var visited = "";
        foreach (var unit in list)
        {
            visited += unit.name;
            if (unit == a) b.Detach();
            if (unit == c) list.AddAfter(x, c);
            if (unit == x) x.Detach();
        }
        Assert.Equal("acx", visited);
    }

    private void AssertHolds(string names) => AssertHolds(names, list);

    private static void AssertHolds(string names, IntrusiveList<Unit> list)
    {
        Assert.Equal(names, string.Concat(list.Select(unit => unit.name)));
        Assert.Equal(names == "", list.IsEmpty);
        Assert.All(list, unit => Assert.Same(list, unit.root));

        var backwards = "";
        for (var unit = list.last; unit != null; unit = unit.prev) backwards = unit.name + backwards;
        Assert.Equal(names, backwards);
    }

    private class Unit(string name) : IntrusiveList<Unit>.Item
    {
        public readonly string name = name;
    }
}
