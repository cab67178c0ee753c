using KX.Engine;
using VL2.ServerApi;

namespace VL2.Managers.Multiplayer;

/// <summary>
/// One client's connection to the match server. <see cref="Update"/> passes received messages to the listeners of this object, and to those of the
/// current <see cref="match"/>.
/// </summary>
public sealed class MultiplayerManager : MessageDispatcher
{
    /// <summary>
    /// How many milliseconds this client waits for a response before it closes the connection. While a person plays, it waits less, so that their
    /// latest orders can still reach the server in time on a new connection.
    /// </summary>
    private const long ResponseTimeout = 8000, ResponseTimeoutInMatch = 4000;

    /// <summary>Milliseconds until a client that can't connect during a match asks for another server address, and until it asks again.</summary>
    private const long AddressRequestInterval = 2000;

    /// <summary>
    /// The maximum time in milliseconds to handle messages in one update, so that a server that never stops sending can't freeze the game.
    /// </summary>
    private const long MaxHandlingTime = 20;

    private const string SentAway = "the server has disconnected this client";

    private readonly IMatchConnection connection;
    private readonly Func<long> getLocalTime;

    /// <summary>The time since which this client has been waiting for a response of the server; null if it isn't waiting.</summary>
    private long? waitingSince;

    /// <summary>The time at which to ask for another server address; null unless this client is trying to connect.</summary>
    private long? nextAddressRequest;

    /// <summary>
    /// The last logged reason for a lost connection. It isn't logged again, because each new attempt fails for the same reason while the server is
    /// away.
    /// </summary>
    private string? lastLoss;

    /// <param name="getLocalTime">A monotonic local clock, in milliseconds.</param>
    public MultiplayerManager(IMatchConnection connection, Func<long> getLocalTime)
    {
        (this.connection, this.getLocalTime) = (connection, getLocalTime);
        time = new(getLocalTime, RequestTime);
    }

    /// <summary>
    /// Requests the current address of this client's server, and passes it to the callback. The address is null if there is no valid response.
    /// Without this function, the client only reconnects to the old address.
    /// </summary>
    public Action<Action<MatchAddress?>>? findAddress { private get; init; }

    /// <summary>Whether the server closes the connection at the end of its match. Then a closed connection isn't an error.</summary>
    public bool endsWithMatch { private get; init; }

    /// <summary>The local time in milliseconds, by a monotonic clock.</summary>
    internal long now => getLocalTime();

    /// <summary>The clock that all clients of a match share.</summary>
    public TimeSyncClient time { get; }

    /// <summary>
    /// The match that the player searches for, plays or watches; null if there is none. While there is one, it has to update this connection, and to
    /// reopen it after a loss.
    /// </summary>
    public MatchClient? match { get; internal set; }

    /// <summary>The address of the latest connection; null before the first one.</summary>
    public MatchAddress? address { get; private set; }

    /// <summary>Whether the server has accepted this client.</summary>
    public bool isAccepted { get; private set; }

    /// <summary>
    /// Whether the server, and not this client's network, is the reason for the lost connection: no server listens any more, or it was restarted and
    /// doesn't know this client.
    /// </summary>
    public bool isRefused => !isAccepted && lastLoss is IMatchConnection.NobodyListens or IMatchConnection.NoWelcome
        or IMatchConnection.OtherCertificate or IMatchConnection.NotEncrypted or SentAway;

    public bool IsConnected() => connection.IsValid();

    public void Connect(MatchAddress address)
    {
        (waitingSince, isAccepted) = (null, false);
        nextAddressRequest ??= getLocalTime() + AddressRequestInterval;
        time.Resync();
        connection.Connect(this.address = address);
    }

    public void Disconnect()
    {
        (isAccepted, nextAddressRequest) = (false, null);
        connection.Close();
        time.Reset();
    }

    /// <summary>Prepares this connection for another match or search. The previous match receives no more messages.</summary>
    public MatchClient BeginMatch() => match = new(this);

    /// <summary>Handles received messages, and synchronises the clock. If there are too many messages, the rest waits for the next update.</summary>
    /// <param name="battleTick">
    /// The tick of this client's match; 0 while the match doesn't run on this client. Null while there is neither a match nor a search for one.
    /// </param>
    public void Update(long? battleTick)
    {
        if (IsConnected()) time.Update(battleTick);
        var end = getLocalTime() + MaxHandlingTime;
        var needsPing = battleTick > 0 && !endsWithMatch; // only a response to a ping proves that this client's orders arrive
        while (getLocalTime() <= end && connection.TryReceive(out var message, out var arrival))
        {
            if (!needsPing || message.func == MessageName.onPing) waitingSince = null;
            if (message.func == MessageName.onPing) HandleTime(message, arrival);
            else Pass(message);
        }
        var timeout = match is { hasBegun: true } && !endsWithMatch ? ResponseTimeoutInMatch : ResponseTimeout;
        if (IsConnected() && getLocalTime() - waitingSince >= timeout) Pass(new(MessageName.onDisconnect, IMatchConnection.Silence));
        if (match != null && getLocalTime() >= nextAddressRequest) RequestAddress();
    }

    public void Send(string name, object? record = null) => Send(new Message(name, record == null ? "" : JSON.Serialize(record)));

    public void Send(Message message) => connection.SendData(message);

    private void RequestTime(long now, long battleTick)
    {
        waitingSince ??= now;
        Send(MessageName.Ping, new PingTO { ms = now, tick = (int)battleTick });
    }

    private void RequestAddress()
    {
        nextAddressRequest = getLocalTime() + AddressRequestInterval;
        findAddress?.Invoke(way =>
        {
            if (!isAccepted && match != null && way != null && !way.IsSameServer(address)) Connect(way);
        });
    }

    private void HandleTime(Message message, long arrival)
    {
        if (JSON.Deserialize<long[]>(message.msg) is [var asked, var serverTime]) time.OnPingResult(asked, serverTime, arrival);
        else IgnoreUnknown(message);
    }

    private void Pass(Message message)
    {
        if (message.func == MessageName.Connected) (isAccepted, lastLoss, nextAddressRequest) = (true, null, null);
        else if (message.func == MessageName.Disconnected) Lose(SentAway);
        else if (message.func == MessageName.onDisconnect) Lose(message.msg);
        else if (message.func == MessageName.onMove) Move(message);
        Dispatch(message);
        match?.Dispatch(message);
    }

    /// <summary>Connects to the server that the message names.</summary>
    private void Move(Message message)
    {
        var response = JSON.DeserializeUntrusted<ChooseGameServerResponseTO>(message.msg);
        if (MatchAddress.Of(response, usualHost: address!.host) is { } found) Connect(found);
        else IgnoreUnknown(message);
    }

    private void Lose(string reason)
    {
        if (reason != lastLoss && !endsWithMatch) Log.Warning($"Lost the connection to the server: {reason}");
        (lastLoss, isAccepted) = (reason, false);
        connection.Close();
    }
}
