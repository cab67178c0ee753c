using KX.Engine;
using VL2.ServerApi;

namespace VL2.Managers.Multiplayer;

/// <summary>
/// One client's way to the match server: what it wants to say goes out as messages, and what comes in reaches whoever waits for it. It does
/// nothing but in <see cref="Update"/>, and belongs to one thread.
/// </summary>
public sealed class MultiplayerManager
{
    /// <summary>Milliseconds for which the server can leave a word unanswered on a line that seems to be there.</summary>
    private const long Patience = 8000;

    // Whoever waits for something sets its place here; nobody else hears it.
    public Action? onDisconnectFromServer, onConnected, onReadyToCountdown, onClose;

    /// <summary>
    /// The server has sent this client away: it knows no such match any more, or the player has come with another client. Without a listener it
    /// counts as any other loss.
    /// </summary>
    public Action? onSentAway;

    public Action<Matching.Result>? onUpdate, onReady;
    public Action<ProgressData>? onProgressUpdate;
    public Action<LoadedTO>? onProgressReady;
    public Action<ClockTO>? onClock;
    public Action<NetworkPackage>? onNotifyGame;
    public Action<long>? onSyncedTill;
    public Action<SyncFail>? onSyncFail;
    public Action<string?>? onSyncComplete;
    public Action<int>? onVictory;
    public Action<BattleDropTO>? onBattleDrop;
    public Action<HistoryListTO.HistoryItem>? onEndGame;

    private readonly IMatchLine line;
    private readonly Func<long> getLocalTime;
    private ProgressReport progress = new();

    /// <summary>When this client has said something to which nothing has come back yet.</summary>
    private long? waitingSince;

    // What stands in the log already. While the server is away, it would be the same with each new try.
    private string? lastLoss;
    private bool isConfusionTold;

    /// <param name="getLocalTime">A clock of this machine that nobody sets, in milliseconds.</param>
    public MultiplayerManager(IMatchLine line, Func<long> getLocalTime)
    {
        (this.line, this.getLocalTime) = (line, getLocalTime);
        time = new(getLocalTime, (ms, tick) => Send(MessageName.Ping, new PingTO { ms = ms, tick = (int)tick }));
    }

    /// <summary>The clock that all clients of a match share.</summary>
    public TimeSyncClient time { get; }

    public bool IsConnected() => line.IsValid();

    public void Connect(MatchAddress address)
    {
        waitingSince = null;
        time.AskAnew();
        line.Connect(address);
    }

    /// <summary>Ends the line, and nobody waits for anything any more.</summary>
    public void Disconnect()
    {
        line.Close();
        time.Reset();
        CleanUp();
    }

    /// <summary>Hears all that has come, and keeps the clock right.</summary>
    /// <param name="battleTick">Where this client's match is; 0 outside of matches, and null while it stands still.</param>
    public void Update(long? battleTick = 0)
    {
        if (IsConnected()) time.Update(battleTick);
        while (line.TryReceive(out var message, out var arrival))
        {
            waitingSince = null;
            ProcessMessage(message, arrival);
        }
        if (IsConnected() && getLocalTime() - waitingSince >= Patience) Lose("the server is silent");
    }

    public void Match(Matching.Parameters parameters)
    {
        progress = new();
        Send(MessageName.Match, parameters);
    }

    public void Ready() => Send(MessageName.Ready);

    /// <summary>Can be called in every frame: only what others would notice is sent.</summary>
    public void SetProgress(float value, bool completed)
    {
        if (progress.IsNews(value, completed, getLocalTime()))
            Send(MessageName.SetProgress, new SetProgressData { value = value, completed = completed });
    }

    /// <summary>Tells the server a command, and so all others who play.</summary>
    public void NotifyGame(NetworkPackage command) => Send(new(MessageName.NotifyGame, CommandText.Write(command)));

    public void SendStateData(long tick, int hash) => Send(MessageName.StateData, new StateData { tick = tick, hash = hash });

    public void OnSkillReverted(long tick, int slotIndex) => Send(MessageName.SkillReverted, new SkillUseTO { tick = tick, slotIndex = slotIndex });

    public void MatchReconnect(long roomId, long lastTick) => Send(MessageName.MatchReconnect, new ReconnectTO { roomId = roomId, lastTick = lastTick });

    public void SetClock(long gameStartTime, bool isPaused)
        => Send(MessageName.SetClock, new ClockTO { gameStartTime = gameStartTime, isPaused = isPaused });

    /// <param name="channel">Which of the players at this machine.</param>
    public void EndGame(int channel, BattleResultsTO results) => Send(new(MessageName.BattleResults, JSON.Serialize(results), channel));

    private void Send(string name, object? record = null) => Send(new(name, record == null ? "" : JSON.Serialize(record)));

    private void Send(Message message)
    {
        waitingSince ??= getLocalTime();
        line.SendData(message);
    }

    private void ProcessMessage(Message message, long arrival)
    {
        switch (message.func)
        {
            case MessageName.Connected: OnConnected(); break;
            case MessageName.Disconnected: Lose("the server has sent this client away", onSentAway); break;
            case MessageName.onDisconnect: Lose(message.msg); break;
            case MessageName.onPing when Read<long[]>(message) is [var asked, var serverTime]: time.OnPingResult(asked, serverTime, arrival); break;
            case MessageName.onUpdate when ReadMatch(message) is { } match: onUpdate?.Invoke(match); break;
            case MessageName.onReadyToCountdown: onReadyToCountdown?.Invoke(); break;
            case MessageName.onReady when ReadMatch(message) is { } match: onReady?.Invoke(match); break;
            case MessageName.onProgressUpdate when Read<ProgressData>(message) is { } data: onProgressUpdate?.Invoke(data); break;
            case MessageName.onProgressReady when Read<LoadedTO>(message) is { } loaded: onProgressReady?.Invoke(loaded); break;
            case MessageName.SetClock when Read<ClockTO>(message) is { } clock: onClock?.Invoke(clock); break;
            case MessageName.onNotifyGame when CommandText.Read(message.msg) is { } command: onNotifyGame?.Invoke(command); break;
            case MessageName.onSyncedTill when Read<SyncedTill>(message) is { } synced: onSyncedTill?.Invoke(synced.tick); break;
            case MessageName.onSyncFail when Read<SyncFailTO>(message) is { } fail: onSyncFail?.Invoke(new(fail.warnLevel, fail.reconnectTick)); break;
            case MessageName.onSyncComplete: CompleteSync(Read<SyncComplete>(message)?.error); break;
            case MessageName.onVictory: onVictory?.Invoke(message.idx); break;
            case MessageName.onBattleDrop when Read<BattleDropTO>(message) is { } drop: onBattleDrop?.Invoke(drop); break;
            case MessageName.onBattleResults when Read<HistoryListTO.HistoryItem>(message) is { } item: onEndGame?.Invoke(item); break;
            case MessageName.onClose: onClose?.Invoke(); break;
            default: PassOver(message); break;
        }
    }

    private static T? Read<T>(Message message) where T : class => JSON.Deserialize<T>(message.msg);

    private static Matching.Result? ReadMatch(Message message)
        => Read<Matching.Result>(message) is { } match && Array.TrueForAll(match.connectedPlayers, player => player != null) ? match : null;

    private void PassOver(Message message)
    {
        if (!isConfusionTold) Log.Warning($"The match server says what this game doesn't understand: {message.func}");
        isConfusionTold = true;
    }

    private void OnConnected()
    {
        lastLoss = null;
        onConnected?.Invoke();
    }

    /// <summary>Who has asked for the commands of a match gets one answer.</summary>
    private void CompleteSync(string? error)
    {
        var listener = onSyncComplete;
        onSyncComplete = null;
        listener?.Invoke(error);
    }

    private void Lose(string reason, Action? listener = null)
    {
        if (reason != lastLoss) Log.Warning($"The line to the match server is lost: {reason}");
        lastLoss = reason;
        line.Close();
        (listener ?? onDisconnectFromServer)?.Invoke();
    }

    private void CleanUp()
    {
        onDisconnectFromServer = onSentAway = onConnected = onReadyToCountdown = onClose = null;
        onUpdate = onReady = null;
        (onProgressUpdate, onProgressReady, onClock) = (null, null, null);
        (onNotifyGame, onSyncedTill, onSyncFail, onSyncComplete) = (null, null, null, null);
        (onVictory, onBattleDrop, onEndGame) = (null, null, null);
    }
}
