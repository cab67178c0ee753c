using VL2.ServerApi;

namespace VL2.Managers.Multiplayer;

/// <summary>
/// Sends and receives the messages of one match, starting with the search for opponents. It is detached from the connection when the player leaves,
/// or when another match takes its place.
/// </summary>
public sealed class MatchClient : MessageDispatcher
{
    private readonly MultiplayerManager connection;
    private LoadingProgressThrottle progress = new();

    /// <summary>Listens for the response to the last <see cref="MatchReconnect"/>.</summary>
    private IDisposable? returning;

    internal MatchClient(MultiplayerManager connection) => this.connection = connection;

    public TimeSyncClient time => connection.time;

    /// <summary>Whether the connection is open, and the server has accepted this client.</summary>
    public bool isAccepted => connection.isAccepted;

    /// <summary>Whether the match has begun on this client. It stays true during a reconnect.</summary>
    internal bool hasBegun { get; private set; }

    /// <summary>The connection; null once this match is detached from it.</summary>
    private MultiplayerManager? ownConnection => connection.match == this ? connection : null;

    /// <inheritdoc cref="MultiplayerManager.address"/>
    public MatchAddress? address => connection.address;

    /// <summary>Listens for messages that contain a match. A match whose list of players contains null is invalid, and is ignored.</summary>
    internal IDisposable SubscribeToMatch(string name, Action<Matching.Result> listener) => Subscribe<Matching.Result>(name, match =>
    {
        if (Array.TrueForAll(match.connectedPlayers, player => player != null)) listener(match);
    });

    /// <summary>Opens a new connection, even if there is one already.</summary>
    public void Connect(MatchAddress address) => ownConnection?.Connect(address);

    /// <inheritdoc cref="MultiplayerManager.Update"/>
    public void Update(long? battleTick = 0)
    {
        hasBegun |= battleTick > 0;
        ownConnection?.Update(battleTick);
    }

    /// <summary>Leaves the search or the match. The connection stays open.</summary>
    /// <param name="roomId">
    /// The id of the match to leave. If the player is already in the next match, they stay there. 0 leaves any match or search.
    /// </param>
    public void Leave(long roomId = 0)
    {
        if (isAccepted) Send(new(MessageName.Leave, $"{roomId}"));
        if (ownConnection != null) connection.match = null;
    }

    public void Match(Matching.Parameters parameters)
    {
        progress = new();
        time.Resync(); // the time may be inexact, since it is seldom measured outside of matches
        Send(MessageName.Match, parameters);
    }

    public void Ready() => Send(MessageName.Ready);

    /// <summary>Reports how far the match is loaded. This can be called in every frame, since not every value is sent.</summary>
    public void SetProgress(float value, bool completed)
    {
        if (progress.IsDue(value, completed, time.core.GetLocalTime()))
            Send(MessageName.SetProgress, new SetProgressData { value = value, completed = completed });
    }

    /// <summary>Sends a command to the server, for the other clients of the match.</summary>
    public void NotifyGame(NetworkPackage command) => Send(new(MessageName.NotifyGame, CommandHex.Write(command)));

    public void SendStateData(long tick, int hash) => Send(MessageName.StateData, new StateData { tick = tick, hash = hash });

    public void OnSkillReverted(long tick, int slotIndex) => Send(MessageName.SkillReverted, new SkillUseTO { tick = tick, slotIndex = slotIndex });

    /// <summary>Returns to a match, and requests its commands from a tick on.</summary>
    /// <param name="onComplete">
    /// Called when all commands have arrived, or with the error if the player can't return. Another call of this method replaces this callback.
    /// </param>
    public void MatchReconnect(long roomId, long lastTick, Action<string?>? onComplete = null)
    {
        returning?.Dispose();
        returning = Subscribe(MessageName.onSyncComplete, message =>
        {
            returning!.Dispose();
            onComplete?.Invoke(JSON.Deserialize<SyncComplete>(message.msg)?.error);
        });
        Send(MessageName.MatchReconnect, new ReconnectTO { roomId = roomId, lastTick = lastTick });
    }

    /// <summary>Asks to watch a match of other players.</summary>
    public void Spectate(SpectateTO request) => Send(MessageName.Spectate, request);

    public void SetClock(long gameStartTime, bool isPaused)
        => Send(MessageName.SetClock, new ClockTO { gameStartTime = gameStartTime, isPaused = isPaused });

    /// <param name="channel">The player's index among the people at this machine.</param>
    public void EndGame(int channel, BattleResultsTO results) => Send(new(MessageName.BattleResults, JSON.Serialize(results), channel));

    private void Send(string name, object? record = null) => Send(new(name, record == null ? "" : JSON.Serialize(record)));

    private void Send(Message message) => ownConnection?.Send(message);
}
