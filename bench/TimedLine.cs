using System.Collections.Concurrent;
using VL2.Managers.Multiplayer;

namespace Bench;

/// <summary>
/// A line through the network that notes how long commands are on their way to the others, and questions for the time on theirs and back.
/// </summary>
internal sealed class TimedLine : IMatchLine
{
    private static readonly ConcurrentDictionary<(long match, string command), long> underway = new();

    private readonly TcpConnector line = new();
    private long pingTime;

    /// <summary>In milliseconds. They lie here until somebody takes them.</summary>
    public readonly List<long> delays = [];

    public long match { private get; set; }

    public bool IsValid() => line.IsValid();

    public void Connect(MatchAddress address) => line.Connect(address);

    public void Close() => line.Close();

    public void SendData(Message message)
    {
        var now = TcpConnector.GetCurrentMilliseconds();
        if (message.func == MessageName.NotifyGame) underway[(match, message.msg)] = now;
        else if (message.func == MessageName.Ping) pingTime = now;
        line.SendData(message);
    }

    public bool TryReceive(out Message message, out long time)
    {
        if (!line.TryReceive(out message, out time)) return false;
        if (message.func == MessageName.onNotifyGame && underway.TryRemove((match, message.msg), out var sent)) delays.Add(time - sent);
        else if (message.func == MessageName.onPing) delays.Add(time - pingTime);
        return true;
    }
}
