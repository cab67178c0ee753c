using KX.Engine;

namespace KX;

// Calls queued for the next frame, where each delegate is called once however often it was queued.
public sealed partial class Coroutines
{
    private readonly Queue<DelegateItem> nextFrameDelegates = new();
    private readonly HashSet<Delegate> currentFrameCalled = [];

    /// <summary>
    /// Calls the delegates after the updates of the next frame. Queued again under the same tag,
    /// a delegate keeps the parameters it was first queued with.
    /// </summary>
    public static void AccumulateRunNextFrame(object tag, Delegate[] delegates, params object?[] parameters)
    {
        var queue = instance.nextFrameDelegates;
        foreach (var del in delegates)
            if (!queue.Any(item => item.frame == Frame.Number && item.tag.Equals(tag) && item.del.Equals(del)))
                queue.Enqueue(new DelegateItem(tag, Frame.Number, del, parameters));
    }

    private void CallQueuedDelegates()
    {
        currentFrameCalled.Clear();
        while (nextFrameDelegates.TryPeek(out var item) && item.frame < Frame.Number)
        {
            nextFrameDelegates.Dequeue();
            if (!currentFrameCalled.Contains(item.del)) Call(item);
        }
    }

    private void Call(DelegateItem item)
    {
        try
        {
            item.del.DynamicInvoke(item.parameters);
            currentFrameCalled.Add(item.del);
        }
        catch (Exception error)
        {
            Log.Error($"A call queued by {item.tag} failed", error.InnerException ?? error);
        }
    }

    private readonly record struct DelegateItem(object tag, int frame, Delegate del, object?[] parameters);
}
