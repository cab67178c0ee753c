namespace VL2.Managers.Multiplayer;

/// <summary>All that has come on one line, until its client looks at it. Any thread may add to it.</summary>
internal sealed class Arrivals(Func<long> getLocalTime)
{
    private readonly Lock gate = new();
    private readonly Queue<(Message message, long time)> queue = [];
    private bool hasEnded;

    public void Add(Message message)
    {
        lock (gate)
            if (!hasEnded) queue.Enqueue((message, getLocalTime()));
    }

    /// <summary>The line is lost. Whatever somebody still adds has come too late.</summary>
    /// <returns>Whether that is new.</returns>
    public bool End(string reason)
    {
        lock (gate)
        {
            if (hasEnded) return false;
            queue.Enqueue((new(MessageName.onDisconnect, reason), getLocalTime()));
            return hasEnded = true;
        }
    }

    public bool TryTake(out Message message, out long time)
    {
        lock (gate)
        {
            var isThere = queue.TryDequeue(out var next);
            (message, time) = next;
            return isThere;
        }
    }
}
