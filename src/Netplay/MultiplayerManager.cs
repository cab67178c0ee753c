using KX.Engine;
using VL2.ServerApi;

namespace VL2.Managers.Multiplayer;

/// <summary>
/// One client's line to the server. Whatever comes in reaches whoever listens, here or in the <see cref="match"/> that uses it. It does nothing but
/// in <see cref="Update"/>, and belongs to one thread.
/// </summary>
public sealed class MultiplayerManager : ServerVoice
{
    /// <summary>
    /// Milliseconds for which the server can leave a question unanswered on a line that seems to be there. In a match people fight on until then, and
    /// what they order has to reach the server within six seconds, on a new line. Computer players have more time, since they don't come back.
    /// </summary>
    private const long Patience = 8000, PatienceInMatch = 4000;

    /// <summary>
    /// Milliseconds without a line in a match, after which this client asks whether its way leads elsewhere, and then again. An answer can take long:
    /// the question may have reached the server that hangs.
    /// </summary>
    private const long TimeToAsk = 2000;

    /// <summary>Milliseconds. A server that never stops talking doesn't keep the player from leaving it.</summary>
    private const long LongestHearing = 20;

    private readonly IMatchLine line;
    private readonly Func<long> getLocalTime;

    /// <summary>When this client has asked for the time, and nothing has come back yet.</summary>
    private long? waitingSince;

    /// <summary>When to ask for the way. Null while there is a line.</summary>
    private long? nextQuestion;

    /// <summary>Why the last try has failed, which stands in the log already. While the server is away, each new try would say the same.</summary>
    private string? lastLoss;

    /// <param name="getLocalTime">A clock of this machine that nobody sets, in milliseconds.</param>
    public MultiplayerManager(IMatchLine line, Func<long> getLocalTime)
    {
        (this.line, this.getLocalTime) = (line, getLocalTime);
        time = new(getLocalTime, AskForTime);
    }

    /// <summary>
    /// Asks where this client's line shall lead, and hears null if nobody answers. One of several servers can fail, and then the others know. Without
    /// this the line only leads where it has led before.
    /// </summary>
    public Action<Action<MatchAddress?>>? findWay { private get; init; }

    /// <summary>The server closes the line with the match for which it was opened, and nobody wonders about that.</summary>
    public bool endsWithMatch { private get; init; }

    /// <summary>The time of this machine in milliseconds, by a clock that nobody sets.</summary>
    internal long now => getLocalTime();

    /// <summary>The clock that all clients of a match share.</summary>
    public TimeSyncClient time { get; }

    /// <summary>
    /// The one that the player looks for or plays. Until they leave it, it updates the line, and opens it again when that is lost.
    /// </summary>
    public MatchClient? match { get; internal set; }

    /// <summary>Where the line leads; null before the first one.</summary>
    public MatchAddress? address { get; private set; }

    /// <summary>The server has let this client in.</summary>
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

    /// <summary>The player looks for another match. The last one hears nothing more.</summary>
    public MatchClient BeginMatch() => match = new(this);

    /// <summary>Hears what has come, and keeps the clock right. What takes long to hear goes on the next time.</summary>
    /// <param name="battleTick">Where this client's match is; 0 before it begins, and null while nothing depends on the time.</param>
    public void Update(long? battleTick)
    {
        if (IsConnected()) time.Update(battleTick);
        var end = getLocalTime() + LongestHearing;
        var mustBeHeard = battleTick > 0 && !endsWithMatch; // what others say doesn't show that orders arrive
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

    /// <summary>Whoever still waits for an answer asks again as soon as the new server has let this client in.</summary>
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
