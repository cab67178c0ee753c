using KX.Engine;

namespace VL2.Managers.Multiplayer;

/// <summary>The line through the network.</summary>
/// <param name="findDialler">Finds who dials for the player's server. Null if whoever uses the line knows by themselves where it leads.</param>
/// <param name="clock">Tells when something has come: the system's clock, if no other is given.</param>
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

    /// <summary>What has been sent before still leaves.</summary>
    public void Close()
    {
        line?.Close();
        line = null;
    }
}
