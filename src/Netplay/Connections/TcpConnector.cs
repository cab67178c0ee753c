using KX.Engine;

namespace VL2.Managers.Multiplayer;

/// <summary>A connection over TCP.</summary>
/// <param name="findDialler">
/// Returns the <see cref="ServerConnector"/> that limits where the server can redirect the game. If this function is null, there is no limit.
/// </param>
/// <param name="clock">The clock for arrival times; that of the system by default.</param>
public sealed class TcpConnector(Func<ServerConnector>? findDialler = null, TimeProvider? clock = null) : IMatchConnection
{
    private readonly TimeProvider clock = clock ?? TimeProvider.System;
    private TcpConnection? connection;

    public bool IsValid() => connection is { isOpen: true };

    public void Connect(MatchAddress address)
    {
        Close();
        connection = new(address, findDialler?.Invoke() ?? new(), clock.GetMonotonicTime);
    }

    public void SendData(Message message) => connection?.Send(message);

    public bool TryReceive(out Message message, out long time)
    {
        (message, time) = (default, 0);
        return connection != null && connection.receiveQueue.TryTake(out message, out time);
    }

    /// <summary>Messages that were sent before this call are still delivered, if the connection is open already.</summary>
    public void Close()
    {
        connection?.Close();
        connection = null;
    }
}
