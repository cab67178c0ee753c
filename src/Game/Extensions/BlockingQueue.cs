using System.Collections;

namespace VL2.Extensions;

/// <summary>
/// A queue between threads: a consumer sleeps while it is empty. There is no end to it; whoever wants to stop
/// a consumer queues an item that it knows as the last. Enumerating takes the items out.
/// </summary>
public class BlockingQueue<T> : IEnumerable<T>
{
    private readonly Queue<T> _queue = new();

    /// <summary>Read without locking: while others work on the queue it is only a hint.</summary>
    public int Count => _queue.Count;

    public void Enqueue(T data)
    {
        lock (_queue)
        {
            _queue.Enqueue(data);
            Monitor.Pulse(_queue);
        }
    }

    public T Dequeue()
    {
        lock (_queue)
        {
            while (_queue.Count == 0) Monitor.Wait(_queue);
            return _queue.Dequeue();
        }
    }

    public void Clear()
    {
        lock (_queue) _queue.Clear();
    }

    public IEnumerator<T> GetEnumerator()
    {
        while (true) yield return Dequeue();
    }

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
