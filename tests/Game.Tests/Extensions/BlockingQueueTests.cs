using VL2.Extensions;

namespace Game.Tests.Extensions;

public class BlockingQueueTests
{
    [Fact]
    public void ItemsComeInOrder()
    {
        var queue = new BlockingQueue<int>();
        queue.Enqueue(1);
        queue.Enqueue(2);
        queue.Enqueue(3);
        Assert.Equal(1, queue.Dequeue());
        Assert.Equal(2, queue.Count);
        Assert.Equal([2, 3], queue.Take(2));
        Assert.Equal(0, queue.Count);
    }

    [Fact]
    public void AConsumerSleepsUntilAnItemComes()
    {
        var queue = new BlockingQueue<string>();
        var taken = "";
        var consumer = new Thread(() => taken = queue.Dequeue()) { IsBackground = true };
        consumer.Start();
        WaitUntilAsleep();
        queue.Clear();
        WaitUntilAsleep();

        queue.Enqueue("message");
        Assert.True(consumer.Join(TimeSpan.FromSeconds(30)));
        Assert.Equal("message", taken);

        void WaitUntilAsleep() => Assert.True(SpinWait.SpinUntil(
            () => consumer.ThreadState.HasFlag(ThreadState.WaitSleepJoin), TimeSpan.FromSeconds(30)));
    }
}
