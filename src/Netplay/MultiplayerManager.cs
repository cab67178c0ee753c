using KX.Engine;
using VL2.ServerApi;

namespace VL2.Managers.Multiplayer;

/// <summary>
/// One client's connection to the server. It passes all messages to its own listeners and to the listeners of the current <see cref="match"/>. All of
/// this happens in <see cref="Update"/>, on one thread.
/// </summary>
public sealed class MultiplayerManager : ServerVoice
{
    /// <summary>
    /// The timeout in milliseconds for a response on an open connection. It is shorter in a match, where people play on meanwhile: their orders have
    /// to reach the server within six seconds, on a new connection. The clients of computer players have more time, because they don't reconnect.
    /// </summary>
    private const long Patience = 8000, PatienceInMatch = 4000;

    /// <summary>
    /// The time in milliseconds without a connection in a match after which this client asks for another server address. The same time passes before
    /// it asks again. A response can take long, because the request may have reached a server that hangs.
    /// </summary>
    private const long TimeToAsk = 2000;

    /// <summary>
    /// The maximum time in milliseconds to handle messages in one update, so that a server that never stops sending can't freeze the game.
    /// </summary>
    private const long LongestHearing = 20;

    private readonly IMatchLine line;
    private readonly Func<long> getLocalTime;

    /// <summary>The time since which a request for the server's time is unanswered; null if there is none.</summary>
    private long? waitingSince;

    /// <summary>The time at which to ask for another server address; null while connected.</summary>
    private long? nextQuestion;

    /// <summary>
    /// The last logged reason for a lost connection. It isn't logged again, because each new attempt fails for the same reason while the server is
    /// away.
    /// </summary>
    private string? lastLoss;

    /// <param name="getLocalTime">A local clock in milliseconds that can't be set.</param>
    public MultiplayerManager(IMatchLine line, Func<long> getLocalTime)
    {
        (this.line, this.getLocalTime) = (line, getLocalTime);
        time = new(getLocalTime, AskForTime);
    }

    /// <summary>
    /// Asks for the address of this client's server, and calls back with null if nobody answers. If one of several servers fails, the remaining ones
    /// know the new address. If this is null, the client only reconnects to the old address.
    /// </summary>
    public Action<Action<MatchAddress?>>? findWay { private get; init; }

    /// <summary>Whether the server closes the connection at the end of its match. Then a closed connection isn't a fault.</summary>
    public bool endsWithMatch { private get; init; }

    /// <summary>The local time in milliseconds, by a clock that can't be set.</summary>
    internal long now => getLocalTime();

    /// <summary>The clock that all clients of a match share.</summary>
    public TimeSyncClient time { get; }

    /// <summary>
    /// The match that the player searches for or plays. Until the player leaves, this match updates the connection, and reopens it if it is lost.
    /// </summary>
    public MatchClient? match { get; internal set; }

    /// <summary>The address of the current connection; null before the first one.</summary>
    public MatchAddress? address { get; private set; }

    /// <summary>Whether the server has accepted this client.</summary>
    public bool isWelcome { get; private set; }

    public bool IsConnected() => line.IsValid();

    public void Connect(MatchAddress address)
    {
        (waitingSince, isWelcome) = (null, false);
        nextQuestion ??= getLocalTime() + TimeToAsk;
        time.AskAnew();
        line.Connect(this.address = address);
    }

    public void Disconnect()
    {
        (isWelcome, nextQuestion) = (false, null);
        line.Close();
        time.Reset();
    }

    /// <summary>Begins another match. The previous match receives no more messages.</summary>
    public MatchClient BeginMatch() => match = new(this);

    /// <summary>Handles received messages, and synchronises the clock. If there are too many messages, the rest waits for the next update.</summary>
    /// <param name="battleTick">The tick of this client's match; 0 before it begins, and null while no exact time is needed.</param>
    public void Update(long? battleTick)
    {
        if (IsConnected()) time.Update(battleTick);
        var end = getLocalTime() + LongestHearing;
        var mustBeHeard = battleTick > 0 && !endsWithMatch; // only a response to a ping proves that this client's orders arrive
        while (getLocalTime() <= end && line.TryReceive(out var message, out var arrival))
        {
            if (!mustBeHeard || message.func == MessageName.onPing) waitingSince = null;
            if (message.func == MessageName.onPing) HearTime(message, arrival);
            else Pass(message);
        }
        var patience = match is { hasBegun: true } && !endsWithMatch ? PatienceInMatch : Patience;
        if (IsConnected() && getLocalTime() - waitingSince >= patience) Pass(new(MessageName.onDisconnect, IMatchLine.Silence));
        if (match != null && getLocalTime() >= nextQuestion) AskForWay();
    }

    public void Send(string name, object? record = null) => Send(new Message(name, record == null ? "" : JSON.Serialize(record)));

    public void Send(Message message) => line.SendData(message);

    private void AskForTime(long now, long battleTick)
    {
        waitingSince ??= now;
        Send(MessageName.Ping, new PingTO { ms = now, tick = (int)battleTick });
    }

    private void AskForWay()
    {
        nextQuestion = getLocalTime() + TimeToAsk;
        findWay?.Invoke(way =>
        {
            if (!isWelcome && match != null && way != null && !way.IsSameServer(address)) Connect(way);
        });
    }

    private void HearTime(Message message, long arrival)
    {
        if (JSON.Deserialize<long[]>(message.msg) is [var asked, var serverTime]) time.OnPingResult(asked, serverTime, arrival);
        else PassOver(message);
    }

    private void Pass(Message message)
    {
        if (message.func == MessageName.Connected) (isWelcome, lastLoss, nextQuestion) = (true, null, null);
        else if (message.func == MessageName.Disconnected) Lose("the server has sent this client away");
        else if (message.func == MessageName.onDisconnect) Lose(message.msg);
        else if (message.func == MessageName.onMove) Move(message);
        Tell(message);
        match?.Tell(message);
    }

    /// <summary>Connects to another server. Code that still waits for a response asks again once that server has accepted this client.</summary>
    private void Move(Message message)
    {
        var way = JSON.DeserializeWarily<ChooseGameServerResponseTO>(message.msg);
        if (MatchAddress.Of(way, usualHost: address!.host) is { } found) Connect(found);
        else PassOver(message);
    }

    private void Lose(string reason)
    {
        if (reason != lastLoss && !endsWithMatch) Log.Warning($"The line to the server is lost: {reason}");
        (lastLoss, isWelcome) = (reason, false);
        line.Close();
    }
}
