namespace VL2.Managers.Multiplayer;

/// <summary>All that has come on one line, until its client looks at it. Any thread may add to it.</summary>
internal sealed class Arrivals(Func<long> getLocalTime)
{
    /// <summary>How many characters can wait. A whole match that somebody hears anew has far fewer.</summary>
    private const int MostCharacters = 8 << 20;

    /// <summary>What each message counts beside its text: the shortest takes room as well.</summary>
    private const int CharactersOfMessage = 50;

    private readonly Lock gate = new();
    private readonly Queue<(Message message, long time)> queue = [];
    private bool hasEnded;
    private long charactersWaiting;

    /// <summary>Whether nothing more should come before some of what waits was heard.</summary>
    public bool isFull
    {
        get
        {
            lock (gate) return charactersWaiting > MostCharacters && !hasEnded;
        }
    }

    public void Add(Message message)
    {
        lock (gate)
        {
            if (hasEnded) return;
            queue.Enqueue((message, getLocalTime()));
            charactersWaiting += Count(message);
        }
    }

    /// <summary>The line is lost. Whatever somebody still adds has come too late.</summary>
    /// <returns>Whether that is new.</returns>
    public bool End(string reason)
    {
        lock (gate)
        {
            if (hasEnded) return false;
            var end = new Message(MessageName.onDisconnect, reason);
            queue.Enqueue((end, getLocalTime()));
            charactersWaiting += Count(end);
            return hasEnded = true;
        }
    }

    public bool TryTake(out Message message, out long time)
    {
        lock (gate)
        {
            var isThere = queue.TryDequeue(out var next);
            (message, time) = next;
            if (isThere) charactersWaiting -= Count(message);
            return isThere;
        }
    }

    private static int Count(Message message) => CharactersOfMessage + message.func.Length + message.msg.Length;
}
