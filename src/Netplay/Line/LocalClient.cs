namespace VL2.Managers.Multiplayer;

/// <summary>The match server's end of a <see cref="LinePair"/>. Thread-safe.</summary>
public sealed class LocalClient : IClient
{
    internal readonly Arrivals arrivals;
    private volatile bool isClosed;

    internal LocalClient(Func<long> getLocalTime) => arrivals = new(getLocalTime);

    /// <summary>Called with each message from the client, on the client's thread.</summary>
    public Action<Message>? onMessage { get; set; }

    /// <summary>Called once when the connection has ended, whoever has closed it.</summary>
    public Action? onLost { get; set; }

    internal bool isOpen => !isClosed;

    public void Send(Message message) => arrivals.Add(message);

    public void Close()
    {
        isClosed = true;
        if (arrivals.End("the server has closed it")) onLost?.Invoke();
    }
}
