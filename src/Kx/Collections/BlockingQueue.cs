namespace KX;

/// <summary>A queue between threads. <see cref="Dequeue"/> waits while the queue is empty.</summary>
public sealed class BlockingQueue<T>
{
    private readonly Queue<T> queue = [];

    public void Enqueue(T data)
    {
        lock (queue)
        {
            queue.Enqueue(data);
            Monitor.Pulse(queue);
        }
    }

    public T Dequeue()
    {
        lock (queue)
        {
            while (queue.Count == 0) Monitor.Wait(queue);
            return queue.Dequeue();
        }
    }
}
