using System.Threading.Channels;

namespace VL2.Managers.Multiplayer;

/// <summary>All that has come on one line, until its client looks at it. Any thread may add to it.</summary>
internal sealed class Arrivals(Func<long> getLocalTime)
{
    private readonly Channel<(Message message, long time)> queue = Channel.CreateUnbounded<(Message, long)>();
    private bool isEndTold;

    public void Add(Message message) => queue.Writer.TryWrite((message, getLocalTime()));

    /// <summary>Nothing comes any more.</summary>
    /// <returns>Whether that is new.</returns>
    public bool End() => queue.Writer.TryComplete();

    public bool TryTake(out Message message, out long time)
    {
        if (queue.Reader.TryRead(out var arrival))
        {
            (message, time) = arrival;
            return true;
        }
        (message, time) = (new(MessageName.onDisconnect), getLocalTime());
        if (isEndTold || !queue.Reader.Completion.IsCompleted) return false;
        return isEndTold = true;
    }
}
