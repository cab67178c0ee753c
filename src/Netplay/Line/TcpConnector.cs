using KX.Engine;

namespace VL2.Managers.Multiplayer;

/// <summary>A connection over TCP.</summary>
/// <param name="findDialler">
/// Returns the <see cref="Dialler"/> that limits where the server can redirect the game. If this function is null, there is no limit.
/// </param>
/// <param name="clock">The clock for arrival times; that of the system by default.</param>
public sealed class TcpConnector(Func<Dialler>? findDialler = null, TimeProvider? clock = null) : IMatchLine
{
    private readonly TimeProvider clock = clock ?? TimeProvider.System;
    private TcpLine? line;

    public bool IsValid() => line is { isOpen: true };

    public void Connect(MatchAddress address)
    {
        Close();
        line = new(address, findDialler?.Invoke() ?? new(), clock.GetTimePassed);
    }

    public void SendData(Message message) => line?.Send(message);

    public bool TryReceive(out Message message, out long time)
    {
        (message, time) = (default, 0);
        return line != null && line.arrivals.TryTake(out message, out time);
    }

    /// <summary>Messages that were sent before this call are still delivered, if the connection is open already.</summary>
    public void Close()
    {
        line?.Close();
        line = null;
    }
}
