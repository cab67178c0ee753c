using VL2.ServerApi;

namespace VL2.Managers.Multiplayer;

/// <summary>
/// What one match says and hears on the line to the server, from the search for others to its end. As soon as the player has left it or looks for
/// another, it is cut off from the line.
/// </summary>
public sealed class MatchClient : ServerVoice
{
    private readonly MultiplayerManager line;
    private ProgressReport progress = new();

    /// <summary>Waits for the answer to the last <see cref="MatchReconnect"/>.</summary>
    private IDisposable? returning;

    internal MatchClient(MultiplayerManager line) => this.line = line;

    public TimeSyncClient time => line.time;

    /// <summary>There is a line, and the server knows who is on it.</summary>
    public bool isWelcome => line.isWelcome;

    /// <summary>Whether people here fight already, also while they are on the way back.</summary>
    internal bool hasBegun { get; private set; }

    /// <summary>Null once it is cut off.</summary>
    private MultiplayerManager? ownLine => line.match == this ? line : null;

    /// <inheritdoc cref="MultiplayerManager.address"/>
    public MatchAddress? address => line.address;

    /// <summary>Hears of matches. Nothing can be made of one in which somebody is missing.</summary>
    internal IDisposable HearMatch(string name, Action<Matching.Result> listener) => Hear<Matching.Result>(name, match =>
    {
        if (Array.TrueForAll(match.connectedPlayers, player => player != null)) listener(match);
    });

    /// <summary>On a new line, also if there is one.</summary>
    public void Connect(MatchAddress address) => ownLine?.Connect(address);

    /// <inheritdoc cref="MultiplayerManager.Update"/>
    public void Update(long? battleTick = 0)
    {
        hasBegun |= battleTick > 0;
        ownLine?.Update(battleTick);
    }

    /// <summary>The player looks for nobody any more, or won't play on. The line stays.</summary>
    /// <param name="roomId">Which match they leave, so that they stay in the next one if that has begun in this moment.</param>
    public void Leave(long roomId = 0)
    {
        if (isWelcome) Send(new(MessageName.Leave, $"{roomId}"));
        if (ownLine != null) line.match = null;
    }

    public void Match(Matching.Parameters parameters)
    {
        progress = new();
        time.AskAnew(); // a client that has only waited on the line needed no exact time
        Send(MessageName.Match, parameters);
    }

    public void Ready() => Send(MessageName.Ready);

    /// <summary>Can be called in every frame: only what others would notice is sent.</summary>
    public void SetProgress(float value, bool completed)
    {
        if (progress.IsNews(value, completed, time.core.GetLocalTime()))
            Send(MessageName.SetProgress, new SetProgressData { value = value, completed = completed });
    }

    /// <summary>Tells the server a command, and so all others who play.</summary>
    public void NotifyGame(NetworkPackage command) => Send(new(MessageName.NotifyGame, CommandText.Write(command)));

    public void SendStateData(long tick, int hash) => Send(MessageName.StateData, new StateData { tick = tick, hash = hash });

    public void OnSkillReverted(long tick, int slotIndex) => Send(MessageName.SkillReverted, new SkillUseTO { tick = tick, slotIndex = slotIndex });

    /// <summary>Comes back into a match, and asks for its commands from a tick on.</summary>
    /// <param name="onComplete">Hears when all have come, with the reason if there is no way back. It is forgotten when this is called again.</param>
    public void MatchReconnect(long roomId, long lastTick, Action<string?>? onComplete = null)
    {
        returning?.Dispose();
        returning = Hear(MessageName.onSyncComplete, message =>
        {
            returning!.Dispose();
            onComplete?.Invoke(JSON.Deserialize<SyncComplete>(message.msg)?.error);
        });
        Send(MessageName.MatchReconnect, new ReconnectTO { roomId = roomId, lastTick = lastTick });
    }

    /// <summary>Asks for a match that others play, to watch it.</summary>
    public void Spectate(SpectateTO wish) => Send(MessageName.Spectate, wish);

    public void SetClock(long gameStartTime, bool isPaused)
        => Send(MessageName.SetClock, new ClockTO { gameStartTime = gameStartTime, isPaused = isPaused });

    /// <param name="channel">Which of the players at this machine.</param>
    public void EndGame(int channel, BattleResultsTO results) => Send(new(MessageName.BattleResults, JSON.Serialize(results), channel));

    private void Send(string name, object? record = null) => Send(new(name, record == null ? "" : JSON.Serialize(record)));

    private void Send(Message message) => ownLine?.Send(message);
}
