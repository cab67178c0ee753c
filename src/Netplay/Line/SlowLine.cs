namespace VL2.Managers.Multiplayer;

/// <summary>Can hold back what this client says, so that a developer sees how a match feels on a poor line.</summary>
/// <param name="getLocalTime">The clock of this client, in milliseconds.</param>
public sealed class SlowLine(IMatchLine line, Func<long> getLocalTime) : IMatchLine
{
    private readonly Queue<(Message message, long time)> waiting = [];

    /// <summary>For how many milliseconds each message waits.</summary>
    public long delay { get; set; }

    public bool IsValid() => line.IsValid();

    public void Connect(MatchAddress address)
    {
        waiting.Clear();
        line.Connect(address);
    }

    public void SendData(Message message)
    {
        waiting.Enqueue((message, getLocalTime() + delay));
        SendDue(getLocalTime());
    }

    /// <summary>Whoever listens does so in each frame. That is also when waiting messages leave.</summary>
    public bool TryReceive(out Message message, out long time)
    {
        SendDue(getLocalTime());
        return line.TryReceive(out message, out time);
    }

    public void Close()
    {
        SendDue(long.MaxValue);
        line.Close();
    }

    private void SendDue(long now)
    {
        while (waiting.TryPeek(out var next) && next.time <= now) line.SendData(waiting.Dequeue().message);
    }
}
