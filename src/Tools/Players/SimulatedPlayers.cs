using Server;
using Server.Store;

namespace Tools.Players;

/// <summary>Many players on one server, whose clock is advanced from session to session.</summary>
internal sealed class SimulatedPlayers : IDisposable
{
    private const long Hour = 60 * 60 * 1000;

    private static readonly int sessions = PlayerKind.all.Max(kind => kind.sessionsPerDay);

    private readonly GameServer server;

    /// <summary>The first morning of a season.</summary>
    private static readonly DateTime usual = new(2026, 1, 5, 8, 0, 0, DateTimeKind.Local);

    private long time;

    /// <param name="each">The number of players of each kind.</param>
    /// <param name="begin">When the simulation starts; by default on the first morning of a season.</param>
    public SimulatedPlayers(int each, DateTime? begin = null)
    {
        time = new DateTimeOffset(begin ?? usual).ToUnixTimeMilliseconds();
        server = new GameServer(new MemoryStore(), new SimulatedClock(() => time));
        players = [.. PlayerKind.all.SelectMany(kind => Enumerable.Range(0, each).Select(number => new Player(server, kind, number)))];
    }

    public Player[] players { get; }

    /// <summary>Simulates a day.</summary>
    public void Live()
    {
        for (var sitting = 0; sitting < sessions; sitting++, time += Hour)
            Parallel.ForEach(players.Where(player => sitting < player.kind.sessionsPerDay),
                player => player.PlaySession(player.kind.matches / player.kind.sessionsPerDay, isEvening: sitting == player.kind.sessionsPerDay - 1));
        time += (24 - sessions) * Hour;
    }

    public void Dispose() => server.Dispose();
}
