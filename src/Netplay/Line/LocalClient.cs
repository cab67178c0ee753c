namespace VL2.Managers.Multiplayer;

/// <summary>The end of a <see cref="LinePair"/> where the match server is. Any thread may use it.</summary>
public sealed class LocalClient : IClient
{
    internal readonly Arrivals arrivals;
    private volatile bool isClosed;

    internal LocalClient(Func<long> getLocalTime) => arrivals = new(getLocalTime);

    /// <summary>Hears what the client says, on the client's thread.</summary>
    public Action<Message>? onMessage { get; set; }

    /// <summary>The line has ended, whoever has closed it. It is said once.</summary>
    public Action? onLost { get; set; }

    internal bool isOpen => !isClosed;

    public void Send(Message message) => arrivals.Add(message);

    public void Close()
    {
        isClosed = true;
        if (arrivals.End("the server has closed it")) onLost?.Invoke();
    }
}
