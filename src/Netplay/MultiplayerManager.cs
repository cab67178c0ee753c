using VL2.ServerApi;

namespace VL2.Managers.Multiplayer;

/// <summary>
/// One client's way to the match server: what it wants to say goes out as messages, and what comes in reaches whoever waits for it. It does
/// nothing but in <see cref="Update"/>, and belongs to one thread.
/// </summary>
public sealed class MultiplayerManager
{
    /// <summary>Of silence on a line that seems to be there, in milliseconds.</summary>
    private const long Patience = 8000;

    // Whoever waits for something sets its place here; nobody else hears it.
    public Action? onDisconnectFromServer, onConnected, onReadyToCountdown, onClose;
    public Action<Matching.Result>? onUpdate, onReady;
    public Action<ProgressData>? onProgressUpdate;
    public Action<LoadedTO>? onProgressReady;
    public Action<NetworkPackage>? onNotifyGame;
    public Action<long>? onSyncedTill;
    public Action<SyncFail>? onSyncFail;
    public Action<string?>? onSyncComplete;
    public Action<int>? onVictory;
    public Action<BattleDropTO>? onBattleDrop;
    public Action<HistoryListTO.HistoryItem>? onEndGame;

    private readonly IMatchLine line;

    /// <param name="getLocalTime">A clock of this machine that nobody sets, in milliseconds.</param>
    public MultiplayerManager(IMatchLine line, Func<long> getLocalTime)
    {
        this.line = line;
        time = new(getLocalTime, (ms, tick) => Send(MessageName.Ping, new PingTO { ms = ms, tick = (int)tick }));
    }

    /// <summary>The clock that all clients of a match share.</summary>
    public TimeSyncClient time { get; }

    public bool IsConnected() => line.IsValid();

    public void Connect(MatchAddress address)
    {
        time.Reset();
        line.Connect(address);
    }

    /// <summary>Ends the line, and nobody waits for anything any more.</summary>
    public void Disconnect()
    {
        line.Close();
        CleanUp();
    }

    /// <summary>Hears all that has come, and keeps the clock right.</summary>
    /// <param name="battleTick">Where this client's match is; 0 outside of matches, and null while it stands still.</param>
    public void Update(long? battleTick = 0)
    {
        while (line.TryReceive(out var message, out var arrival)) ProcessMessage(message, arrival);
        if (!IsConnected() || battleTick is not { } tick) return;
        time.Update(tick);
        if (time.GetPingResponseDelay() >= Patience) Lose();
    }

    public void Match(Matching.Parameters parameters) => Send(MessageName.Match, parameters);

    public void Ready() => Send(MessageName.Ready);

    public void SetProgress(float value, bool completed)
        => Send(MessageName.SetProgress, new SetProgressData { value = value, completed = completed });

    public void NotifyGame(NetworkPackage command) => Send(new(MessageName.NotifyGame, Convert.ToHexStringLower(NetworkRPC.Serialize(command))));

    public void SendStateData(long tick, int hash) => Send(MessageName.StateData, new StateData { tick = tick, hash = hash });

    public void OnSkillReverted(long tick, int slotIndex) => Send(MessageName.SkillReverted, new SkillUseTO { tick = tick, slotIndex = slotIndex });

    public void MatchReconnect(long roomId, long lastTick) => Send(MessageName.MatchReconnect, new ReconnectTO { roomId = roomId, lastTick = lastTick });

    public void SetClock(long gameStartTime, bool isPaused)
        => Send(MessageName.SetClock, new ClockTO { gameStartTime = gameStartTime, isPaused = isPaused });

    /// <param name="channel">Which of the players at this machine.</param>
    public void EndGame(int channel, BattleResultsTO results) => Send(new(MessageName.BattleResults, JSON.Serialize(results), channel));

    private void Send(string name, object? record = null) => Send(new(name, record == null ? "" : JSON.Serialize(record)));

    private void Send(Message message) => line.SendData(message);

    private void ProcessMessage(Message message, long arrival)
    {
        switch (message.func)
        {
            case MessageName.Connected: onConnected?.Invoke(); break;
            case MessageName.Disconnected or MessageName.onDisconnect: Lose(); break;
            case MessageName.onPing when Read<long[]>(message) is [var asked, var serverTime]: time.OnPingResult(asked, serverTime, arrival); break;
            case MessageName.onUpdate: Hear(message, onUpdate); break;
            case MessageName.onReadyToCountdown: onReadyToCountdown?.Invoke(); break;
            case MessageName.onReady: Hear(message, onReady); break;
            case MessageName.onProgressUpdate: Hear(message, onProgressUpdate); break;
            case MessageName.onProgressReady: Hear(message, onProgressReady); break;
            case MessageName.onNotifyGame: onNotifyGame?.Invoke(NetworkRPC.Deserialize(Convert.FromHexString(message.msg))); break;
            case MessageName.onSyncedTill when Read<SyncedTill>(message) is { } synced: onSyncedTill?.Invoke(synced.tick); break;
            case MessageName.onSyncFail when Read<SyncFailTO>(message) is { } fail: onSyncFail?.Invoke(new(fail.warnLevel, fail.reconnectTick)); break;
            case MessageName.onSyncComplete: onSyncComplete?.Invoke(Read<SyncComplete>(message)?.error); break;
            case MessageName.onVictory: onVictory?.Invoke(message.idx); break;
            case MessageName.onBattleDrop: Hear(message, onBattleDrop); break;
            case MessageName.onBattleResults: Hear(message, onEndGame); break;
            case MessageName.onClose: onClose?.Invoke(); break;
        }
    }

    private static T? Read<T>(Message message) where T : class => JSON.Deserialize<T>(message.msg);

    private static void Hear<T>(Message message, Action<T>? callback) where T : class
    {
        if (callback != null && Read<T>(message) is { } record) callback(record);
    }

    private void Lose()
    {
        line.Close();
        onDisconnectFromServer?.Invoke();
    }

    private void CleanUp()
    {
        onDisconnectFromServer = onConnected = onReadyToCountdown = onClose = null;
        onUpdate = onReady = null;
        (onProgressUpdate, onProgressReady, onNotifyGame, onSyncedTill, onSyncFail, onSyncComplete) = (null, null, null, null, null, null);
        (onVictory, onBattleDrop, onEndGame) = (null, null, null);
    }
}
