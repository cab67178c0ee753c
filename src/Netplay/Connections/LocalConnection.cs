namespace VL2.Managers.Multiplayer;

/// <summary>A connection within this process, which needs no port.</summary>
/// <param name="accept">Receives the server's end of each new connection, and sets its callbacks.</param>
/// <param name="getLocalTime">The clock of this client, in milliseconds.</param>
public sealed class LocalConnection(Action<AcceptedLocalClient> accept, Func<long> getLocalTime) : IMatchConnection
{
    private AcceptedLocalClient? otherEnd;

    public bool IsValid() => otherEnd is { isOpen: true };

    public void Connect(MatchAddress address)
    {
        Close();
        otherEnd = new(getLocalTime);
        accept(otherEnd);
        SendData(new(MessageName.Connect, address.ticket));
    }

    public void SendData(Message message)
    {
        if (IsValid()) otherEnd!.onMessage?.Invoke(message);
    }

    public bool TryReceive(out Message message, out long time)
    {
        (message, time) = (default, 0);
        return otherEnd != null && otherEnd.receiveQueue.TryTake(out message, out time);
    }

    public void Close()
    {
        otherEnd?.Close();
        otherEnd = null;
    }
}
