using KX.Engine;

namespace VL2.Managers.Multiplayer;

/// <summary>
/// Can delay the messages that this client sends to the match server, to show developers how a match feels on a slow network. It can also log the
/// messages in both directions.
/// </summary>
/// <param name="getLocalTime">The clock of this client, in milliseconds.</param>
public sealed class SimulatedLatency(IMatchConnection connection, Func<long> getLocalTime) : IMatchConnection
{
    private readonly Queue<(Message message, long time)> waiting = [];

    /// <summary>The delay of each sent message in milliseconds.</summary>
    public long delay { get; set; }

    /// <summary>Whether to log the name and length of each message. Its content is never logged, since it can be secret.</summary>
    public bool isLogged { get; set; }

    public bool IsValid() => connection.IsValid();

    public void Connect(MatchAddress address)
    {
        waiting.Clear();
        connection.Connect(address);
    }

    public void SendData(Message message)
    {
        if (isLogged) LogMessage("To", message);
        waiting.Enqueue((message, getLocalTime() + delay));
        SendDue(getLocalTime());
    }

    /// <summary>Also sends the delayed messages that are due, since this is called in each frame.</summary>
    public bool TryReceive(out Message message, out long time)
    {
        SendDue(getLocalTime());
        if (!connection.TryReceive(out message, out time)) return false;
        if (isLogged) LogMessage("From", message);
        return true;
    }

    public void Close()
    {
        SendDue(long.MaxValue);
        connection.Close();
    }

    private static void LogMessage(string direction, Message message)
        => Log.Debug($"{direction} the match server: {message.func}, {message.msg.Length} letters");

    private void SendDue(long now)
    {
        while (waiting.TryPeek(out var next) && next.time <= now) connection.SendData(waiting.Dequeue().message);
    }
}
