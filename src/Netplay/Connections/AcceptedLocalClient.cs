namespace VL2.Managers.Multiplayer;

/// <summary>The match server's end of a <see cref="LocalConnection"/>. Thread-safe.</summary>
public sealed class AcceptedLocalClient : IClient
{
    internal readonly ReceiveQueue receiveQueue;
    private volatile bool isClosed;

    internal AcceptedLocalClient(Func<long> getLocalTime) => receiveQueue = new(getLocalTime);

    /// <summary>Called with each message from the client, on the client's thread.</summary>
    public Action<Message>? onMessage { get; set; }

    /// <summary>Called once when the connection has ended, whoever has closed it.</summary>
    public Action? onLost { get; set; }

    internal bool isOpen => !isClosed;

    public void Send(Message message) => receiveQueue.Add(message);

    public void Close()
    {
        isClosed = true;
        if (receiveQueue.End("the server has closed it")) onLost?.Invoke();
    }
}
