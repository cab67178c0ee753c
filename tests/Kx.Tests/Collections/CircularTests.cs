/*
 * Checks two collections of fixed capacity, here 3, that differ in what they give up when full.
 * The queue drops its oldest item, and the sorted array its smallest.
 */
using KX;

namespace Kx.Tests.Collections;

public class CircularTests
{
    [Fact]
    public void AFullQueueDropsTheOldestAndGivesWayAtBothEnds()
    {
        var queue = new CircularQueue<int>(3);
        for (var item = 1; item <= 5; item++) queue.Push(item);
        Assert.Equal([3, 4, 5], queue);
        Assert.Equal((3, 5), (queue.Pop(), queue.PopBack()));
        queue.Push(6);
        queue.Push(7);
        // Only 4 was left after both pops, so the queue now holds 4, 6, 7, and index 0 is the
        // oldest.
        Assert.Equal((3, 4, 7), (queue.Count, queue[0], queue[^1]));
        for (var i = 0; i < 3; i++) queue.Pop();
        Assert.Equal("Trying to Pop() from an empty queue", Assert.Throws<InvalidOperationException>(() => queue.Pop()).Message);
        Assert.Equal("Trying to PopBack() from an empty queue", Assert.Throws<InvalidOperationException>(() => queue.PopBack()).Message);
    }

    /// <summary>
    /// In the third case, 4 pushes out 1, then 2 is below all of 3, 4, 5 and isn't kept, and 9
    /// pushes out 3.
    /// </summary>
    [Theory]
    [InlineData(new[] { 5, 1, 3 }, new[] { 1, 3, 5 })]
    [InlineData(new[] { 5, 1, 3, 4 }, new[] { 3, 4, 5 })]
    [InlineData(new[] { 5, 1, 3, 4, 2, 9 }, new[] { 4, 5, 9 })]
    [InlineData(new[] { 3, 3 }, new[] { 3, 3 })]
    public void ASortedArrayKeepsTheGreatest(int[] added, int[] kept)
    {
        var array = new CircularSortedArray<int>(3);
        foreach (var item in added) array.Add(item);
        Assert.Equal(kept, array.items.ToArray());
        array.Clear();
        Assert.True(array.items.IsEmpty);
    }
}
