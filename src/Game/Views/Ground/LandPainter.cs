using KX;

namespace VL2.Views.Ground;

/// <summary>Paints land in the background, on threads of its own, so that the thread pool stays free for the player's own server.</summary>
public static class LandPainter
{
    private static readonly BlockingQueue<Task> orders = new();

    static LandPainter() => new Thread(Paint) { Name = "Land painter", IsBackground = true }.Start();

    public static Task Order(Action paint)
    {
        var order = new Task(paint);
        orders.Enqueue(order);
        return order;
    }

    /// <summary>Starts painting at once on another thread, without waiting for the queue.</summary>
    public static Task<T> StartNow<T>(Func<T> paint)
        => Task.Factory.StartNew(paint, CancellationToken.None, TaskCreationOptions.LongRunning, TaskScheduler.Default);

    /// <inheritdoc cref="StartNow{T}"/>
    public static Task StartNow(Action paint)
        => Task.Factory.StartNew(paint, CancellationToken.None, TaskCreationOptions.LongRunning, TaskScheduler.Default);

    private static void Paint()
    {
        while (true) orders.Dequeue().RunSynchronously();
    }
}
