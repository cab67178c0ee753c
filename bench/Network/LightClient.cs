using System.Collections.Concurrent;
using KX.Engine;
using VL2.Database;
using VL2.Gameplay.Modules.Network;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace Bench;

/// <summary>A client that plays one match after the other. It sends recorded orders, and simulates no battle.</summary>
/// <param name="parameters">The kind of match to search for. A match in a room is against a computer player.</param>
/// <param name="ordersOnMaps">Recorded orders from simulated matches, by the numbers of the maps.</param>
internal sealed class LightClient(
    long person, MatchAddress address, Matching.Parameters parameters, IReadOnlyDictionary<int, NetworkPackage[]> ordersOnMaps)
{
    // In ticks. Matches are short, so that the server has to start and end more of them.
    private const int ShortestMatch = 900, LongestMatch = 2700, TimeToNotice = 45, TimeToSearch = 60;

    private readonly TimedConnection connection = new();
    private MatchClient server = null!;
    private Matching.Result? match;
    private NetworkPackage[] commands = [];
    private long startTime, endTick;
    private int seat, next;
    private long? searchTime;

    /// <summary>The delays of its messages in milliseconds. The caller clears the list.</summary>
    public List<long> delays => connection.delays;

    public bool isPlaying { get; private set; }

    public void Start()
    {
        parameters.exact = RulesHash.Current;
        server = new MultiplayerManager(connection, TimeProvider.System.GetMonotonicTime).BeginMatch();
        server.Subscribe(MessageName.Connected, Search);
        server.Subscribe(MessageName.onReadyToCountdown, server.Ready);
        server.Subscribe<Matching.Result>(MessageName.onReady, Load);
        server.Subscribe<LoadedTO>(MessageName.onProgressReady, loaded => (startTime, isPlaying) = (loaded.gameStartTime, true));
        server.Subscribe<SyncedTill>(MessageName.onSyncedTill, synced => OnSyncedTill(synced.tick));
        server.Subscribe(MessageName.onBattleResults, () => searchTime = server.time.GetServerTime() + TimeToSearch * Module.ONE_TICK_TIME_MS);
        server.Subscribe(MessageName.onDisconnect, ComeBack);
        server.Connect(address);
    }

    /// <summary>Runs one frame.</summary>
    public void Update()
    {
        var now = server.time.GetServerTime();
        var tick = isPlaying ? long.Max(0, (now - startTime) / Module.ONE_TICK_TIME_MS) : 0;
        server.Update(tick);
        if (isPlaying) Play(tick);
        else if (now >= searchTime)
        {
            searchTime = null;
            Search();
        }
    }

    private void Search()
    {
        if (parameters.matcher == (int)BattleType.Custom) OpenRoom();
        else server.Match(parameters);
    }

    private void OpenRoom()
    {
        Say(MessageName.CustomCreate, parameters);
        Say(MessageName.CustomUpdate, new Matching.CustomUpdate { invite = new() { idx = 1, isBot = true } });
        Say(MessageName.CustomUpdateReady, true);
    }

    private void Say(string name, object record) => connection.SendData(new(name, JSON.Serialize(record)));

    /// <summary>Reconnects, which also starts the search for another match.</summary>
    private void ComeBack()
    {
        (isPlaying, searchTime) = (false, null);
        server.Connect(address);
    }

    private void Load(Matching.Result found)
    {
        match = found;
        connection.match = match.roomId;
        seat = Array.FindIndex(match.connectedPlayers, player => player.user.id == person);
        (commands, next) = (ordersOnMaps.GetValueOrDefault(match.mapId, []), 0);
        endTick = ShortestMatch + (match.roomId & int.MaxValue) % (LongestMatch - ShortestMatch);
        server.SetProgress(1, completed: true);
    }

    /// <summary>
    /// Answers the server's request for the state of the match. All light clients report the same made-up hash. In a match with computer players, the
    /// server's own client reports the real one, so this client reports tick 0, which the server ignores.
    /// </summary>
    private void OnSyncedTill(long tick)
        => server.SendStateData(Array.Exists(match!.connectedPlayers, player => player.isBot) ? 0 : tick - 1, 0);

    private void Play(long tick)
    {
        for (; next < commands.Length && commands[next].header.tick < long.Min(tick, endTick); next++)
            if (commands[next].header.playerIndex == seat) Give(commands[next], tick);
        if (tick < endTick) return;
        var isFirst = Array.FindIndex(match!.connectedPlayers, player => !player.isBot) == seat;
        if (next < int.MaxValue && isFirst) Give(new(default, NetworkGroup.Players, (ushort)(seat + 1), "OnPlayerSurrender_RPC", []), tick);
        next = int.MaxValue;
        if (tick < endTick + TimeToNotice) return;
        isPlaying = false;
        server.EndGame(0, new() { tick = tick });
    }

    private void Give(NetworkPackage command, long tick)
        => server.NotifyGame(command with { header = new(tick + 1, (byte)seat, command.header.playerOrder) });
}

/// <summary>
/// A network connection that measures two delays: until a command reaches the first of the other players, and until the server answers a request for
/// the time.
/// </summary>
internal sealed class TimedConnection : IMatchConnection
{
    private static readonly ConcurrentDictionary<(long match, string command), long> underway = new();

    private readonly TcpConnector connector = new();
    private long pingTime;

    /// <summary>The measured delays in milliseconds. The caller clears the list.</summary>
    public readonly List<long> delays = [];

    public long match { private get; set; }

    public bool IsValid() => connector.IsValid();

    public void Connect(MatchAddress address) => connector.Connect(address);

    public void Close() => connector.Close();

    public void SendData(Message message)
    {
        var now = TimeProvider.System.GetMonotonicTime();
        if (message.func == MessageName.NotifyGame) underway[(match, message.msg)] = now;
        else if (message.func == MessageName.Ping) pingTime = now;
        connector.SendData(message);
    }

    public bool TryReceive(out Message message, out long time)
    {
        if (!connector.TryReceive(out message, out time)) return false;
        if (message.func == MessageName.onNotifyGame && underway.TryRemove((match, message.msg), out var sent)) delays.Add(time - sent);
        else if (message.func == MessageName.onPing) delays.Add(time - pingTime);
        return true;
    }
}
