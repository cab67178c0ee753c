using VL2.Extensions;

namespace Simulation.Tests.Extensions;

public class CircularTests
{
    [Fact]
    public void AFullQueueDropsItsOldestItem()
    {
        var queue = new CircularQueue<int>(3);
        foreach (var number in new[] { 1, 2, 3, 4 }) queue.Push(number);

        Assert.Equal(4, queue.GetBack());
        Assert.Equal(2, queue.Pop());
        Assert.Equal(4, queue.PopBack());
        queue.Push(5);
        Assert.Equal(3, queue.Pop());
        Assert.Equal(5, queue.PopBack());
        Assert.True(queue.IsEmpty());
    }

    [Fact]
    public void AnEmptyQueueSaysWhatWasTried()
    {
        var queue = new CircularQueue<int>(1);
        AssertFails("Trying to Pop() from an empty queue", queue.Pop);
        AssertFails("Trying to PopBack() from an empty queue", queue.PopBack);
        AssertFails("Trying to GetBack() from an empty queue", queue.GetBack);

        static void AssertFails(string message, Func<int> take)
            => Assert.Equal(message, Assert.Throws<InvalidOperationException>(() => take()).Message);
    }

    [Theory]
    [InlineData("5 1 3", "1 3 5")]
    [InlineData("5 1 3 4", "3 4 5")]
    [InlineData("5 1 3 4 2", "3 4 5")]
    [InlineData("5 1 3 4 2 9", "4 5 9")]
    [InlineData("5 5 3 5", "5")]
    public void ASortedArrayKeepsTheGreatest(string added, string kept)
    {
        var array = new CircularSortedArray<int>(3);
        foreach (var number in Numbers(added)) array.Add(number);
        Assert.Equal(Numbers(kept), Enumerable.Range(0, 10).Where(array.Contains));

        static IEnumerable<int> Numbers(string text) => text.Split(' ').Select(int.Parse);
    }
}
