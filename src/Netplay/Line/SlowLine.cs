using KX.Engine;

namespace VL2.Managers.Multiplayer;

/// <summary>
/// A line for developers. It can hold back what this client says, so that they see how a match feels on a poor line, and write into the log what is
/// said.
/// </summary>
/// <param name="getLocalTime">The clock of this client, in milliseconds.</param>
public sealed class SlowLine(IMatchLine line, Func<long> getLocalTime) : IMatchLine
{
    private readonly Queue<(Message message, long time)> waiting = [];

    /// <summary>For how many milliseconds each message waits.</summary>
    public long delay { get; set; }

    /// <summary>Whether the log shows each message, by its name and length: what is in it can be secret.</summary>
    public bool isLogged { get; set; }

    public bool IsValid() => line.IsValid();

    public void Connect(MatchAddress address)
    {
        waiting.Clear();
        line.Connect(address);
    }

    public void SendData(Message message)
    {
        if (isLogged) Tell("To", message);
        waiting.Enqueue((message, getLocalTime() + delay));
        SendDue(getLocalTime());
    }

    /// <summary>Whoever listens does so in each frame. That is also when waiting messages leave.</summary>
    public bool TryReceive(out Message message, out long time)
    {
        SendDue(getLocalTime());
        if (!line.TryReceive(out message, out time)) return false;
        if (isLogged) Tell("From", message);
        return true;
    }

    public void Close()
    {
        SendDue(long.MaxValue);
        line.Close();
    }

    private static void Tell(string way, Message message) => Log.Debug($"{way} the match server: {message.func}, {message.msg.Length} letters");

    private void SendDue(long now)
    {
        while (waiting.TryPeek(out var next) && next.time <= now) line.SendData(waiting.Dequeue().message);
    }
}
