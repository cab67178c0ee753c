namespace VL2.Managers.Multiplayer;

/// <summary>The received messages of one connection, until its client reads them. Thread-safe.</summary>
internal sealed class ReceiveQueue(Func<long> getLocalTime)
{
    /// <summary>The number of waiting characters above which the queue is full.</summary>
    private const int MaxCharacters = 8 << 20;

    /// <summary>Counted for each message in addition to its text, since even an empty message takes memory.</summary>
    private const int CharactersOfMessage = 50;

    private readonly Lock mutex = new();
    private readonly Queue<(Message message, long time)> queue = [];
    private bool hasEnded;
    private long charactersWaiting;

    /// <summary>Whether nothing more should be received until some messages have been taken.</summary>
    public bool isFull
    {
        get
        {
            lock (mutex) return charactersWaiting > MaxCharacters && !hasEnded;
        }
    }

    public void Add(Message message)
    {
        lock (mutex)
        {
            if (hasEnded) return;
            queue.Enqueue((message, getLocalTime()));
            charactersWaiting += Count(message);
        }
    }

    /// <summary>Marks the connection as lost. Messages added later are ignored.</summary>
    /// <returns>False if the connection had already ended.</returns>
    public bool End(string reason)
    {
        lock (mutex)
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
        lock (mutex)
        {
            var hasMessage = queue.TryDequeue(out var next);
            (message, time) = next;
            if (hasMessage) charactersWaiting -= Count(message);
            return hasMessage;
        }
    }

    private static int Count(Message message) => CharactersOfMessage + message.func.Length + message.msg.Length;
}
