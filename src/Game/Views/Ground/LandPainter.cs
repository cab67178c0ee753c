using KX;

namespace VL2.Views.Ground;

/// <summary>
/// Paints land before somebody looks at it, one after the other on a thread of its own: on those of the system the player's own server answers.
/// </summary>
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

    /// <summary>Paints at once, instead of in turn, since somebody waits for it.</summary>
    public static Task<T> OrderAtOnce<T>(Func<T> paint)
        => Task.Factory.StartNew(paint, CancellationToken.None, TaskCreationOptions.LongRunning, TaskScheduler.Default);

    /// <inheritdoc cref="OrderAtOnce{T}"/>
    public static Task OrderAtOnce(Action paint)
        => Task.Factory.StartNew(paint, CancellationToken.None, TaskCreationOptions.LongRunning, TaskScheduler.Default);

    private static void Paint()
    {
        while (true) orders.Dequeue().RunSynchronously();
    }
}
