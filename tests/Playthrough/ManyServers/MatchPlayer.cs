using KX.Engine;
using VL2.Database;
using VL2.Gameplay.Modules.Network;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace Playthrough.ManyServers;

/// <summary>
/// A simulated player who plays one match after the other, and returns to the match after losing the connection. They send the same messages as a
/// real game, but without running a battle.
/// </summary>
/// <param name="findServer">Asks which server to connect to.</param>
internal sealed class MatchPlayer(MultiplayerManager connection, long person, Orders orders, Func<Task<MatchAddress>> findServer)
{
    // Durations in ticks.
    private const int ShortestMatch = 180, LongestMatch = 300, TimeToNotice = 45;

    /// <summary>After waiting for this many milliseconds for a match, the player looks for another one.</summary>
    private const long SearchTimeout = 15_000;

    private readonly Matching.Parameters parameters = new() { exact = RulesHash.Current, withoutMatchingTimeout = true };
    private MatchClient server = null!;
    private Matching.Result? match;
    private NetworkPackage[] own = [];
    private long startTime, endTick, nextSearch, nextReport;
    private int seat, next, experience;
    private bool isLost = true;

    /// <summary>The times at which servers have accepted the player, with the ports of these servers.</summary>
    private readonly List<(long time, int port)> arrivals = [];

    /// <summary>The number of each match, with the port of the server on which it began.</summary>
    public Dictionary<long, int> begun { get; } = [];

    /// <summary>The number of each match, with the experience reported to the player at its end.</summary>
    public Dictionary<long, int> ended { get; } = [];

    public bool isPlaying { get; private set; }

    /// <summary>Whether the player is in this match, and hasn't been told its end yet.</summary>
    public bool IsIn(long number) => isPlaying && match!.roomId == number;

    /// <summary>Whether the player is waiting to be told which server to connect to.</summary>
    public bool isLookingForServer { get; private set; }

    /// <summary>The port of the player's current server, or of the last one if the connection is lost.</summary>
    public int lastPort => arrivals.Count == 0 ? 0 : arrivals[^1].port;

    /// <summary>
    /// The number of milliseconds the player took to find another server after theirs had stopped answering; null if it wasn't theirs.
    /// </summary>
    public long? GetTimeToMove(int port, long silentSince)
    {
        var next = arrivals.FindIndex(arrival => arrival.time > silentSince);
        var last = next < 0 ? arrivals.Count - 1 : next - 1;
        if (last < 0 || arrivals[last].port != port) return null;
        return next < 0 ? long.MaxValue : arrivals[next].time - silentSince;
    }

    public void Start()
    {
        server = connection.BeginMatch();
        server.Subscribe(MessageName.Connected, OnConnected);
        server.Subscribe(MessageName.onReadyToCountdown, server.Ready);
        server.Subscribe<Matching.Result>(MessageName.onReady, Load);
        server.Subscribe<LoadedTO>(MessageName.onProgressReady, Begin);
        server.Subscribe<SyncedTill>(MessageName.onSyncedTill, synced => server.SendStateData(synced.tick - 1, 0));
        server.Subscribe<BattleDropTO>(MessageName.onBattleDrop, drop => experience = drop.experience);
        server.Subscribe<HistoryListTO.HistoryItem>(MessageName.onBattleResults, End);
        server.Subscribe(MessageName.onDisconnect, () => isLost = true);
        server.Subscribe(MessageName.Disconnected, () => isLost = true);
    }

    /// <summary>Runs one frame.</summary>
    /// <param name="isTired">Whether the player should stop looking for new matches.</param>
    public async Task Update(bool isTired)
    {
        if (isLost)
        {
            isLookingForServer = true;
            var way = await findServer();
            isLookingForServer = isLost = false;
            server.Connect(way);
        }
        var tick = isPlaying ? long.Max(0, (server.time.GetServerTime() - startTime) / Module.ONE_TICK_TIME_MS) : 0;
        server.Update(tick);
        if (isPlaying) Play(tick);
        else if (!isTired && server.isAccepted && TimeProvider.System.GetMonotonicTime() >= nextSearch) Search();
    }

    private void Search()
    {
        nextSearch = TimeProvider.System.GetMonotonicTime() + SearchTimeout;
        server.Match(parameters);
    }

    private void OnConnected()
    {
        arrivals.Add((TimeProvider.System.GetMonotonicTime(), server.address!.port));
        nextSearch = 0;
        if (isPlaying) server.MatchReconnect(match!.roomId, lastTick: 0, onComplete: error => isPlaying &= string.IsNullOrEmpty(error));
    }

    private void Load(Matching.Result found)
    {
        if (isPlaying) return;
        match = found;
        seat = Array.FindIndex(found.connectedPlayers, player => player.user.id == person);
        endTick = ShortestMatch + (found.roomId & int.MaxValue) % (LongestMatch - ShortestMatch);
        (own, next) = (Array.FindAll(orders.GetOn(found.mapId), command => command.header.playerIndex == seat), 0);
        server.SetProgress(1, completed: true);
    }

    /// <summary>Begins a match or continues it: players who return receive the same message.</summary>
    private void Begin(LoadedTO loaded)
    {
        (startTime, isPlaying) = (loaded.gameStartTime, true);
        begun[match!.roomId] = server.address!.port;
    }

    private void Play(long tick)
    {
        for (; next < own.Length && own[next].header.tick < long.Min(tick, endTick); next++) Give(own[next], tick);
        if (tick < endTick || !server.isAccepted || TimeProvider.System.GetMonotonicTime() < nextReport) return;
        nextReport = TimeProvider.System.GetMonotonicTime() + 1000;
        if (tick < endTick + TimeToNotice)
        {
            if (seat == 0) Give(new(default, NetworkGroup.Players, 1, "OnPlayerSurrender_RPC", []), tick);
        }
        else server.EndGame(0, new() { tick = tick });
    }

    private void Give(NetworkPackage command, long tick)
        => server.NotifyGame(command with { header = new(tick + 1, (byte)seat, command.header.playerOrder) });

    private void End(HistoryListTO.HistoryItem result)
    {
        ended.TryAdd(result.matchId, experience);
        (isPlaying, nextSearch) = (isPlaying && result.matchId != match!.roomId, 0);
    }
}
