using System.Collections.Concurrent;
using Server.Machines;

namespace Cluster.Machines;

/// <summary>
/// Tracks which of the other servers are alive. Each server has a sign, a text that changes with every heartbeat. If it stays the same, the server
/// hangs. A server that isn't seen at all for too long has gone.
/// </summary>
internal sealed class Sightings
{
    /// <summary>Milliseconds that a server has to reconnect before it is given up.</summary>
    public const long TimeToReturn = 2000;

    /// <summary>
    /// The number of checks without a new sign after which a server counts as hanging. Checks are counted instead of seconds, because they are only
    /// possible while the database is available.
    /// </summary>
    private const int LongestSilence = 5;

    private readonly ConcurrentDictionary<int, Sight> known = new();

    /// <summary>Servers that were given up, with their last sign.</summary>
    private readonly ConcurrentDictionary<int, string> gone = new();
    private readonly Lock access = new();
    private volatile KnownServer[] machines = [];

    public IReadOnlyCollection<KnownServer> present => machines;

    /// <summary>Starts all timeouts again after the database was away, since no server could send a heartbeat meanwhile.</summary>
    public void BeginAnew(long now)
    {
        foreach (var (number, last) in known) known[number] = last with { time = now, silence = 0 };
    }

    /// <returns>False if the server was given up, and doesn't know that yet.</returns>
    public bool See(KnownServer server, string sign, long now)
    {
        var number = server.number;
        if (gone.TryGetValue(number, out var lastSign) && lastSign == sign) return true; // given up, and without a new heartbeat since then
        var wasGone = gone.TryRemove(number, out _);
        known[number] = new(server, now, sign, known.TryGetValue(number, out var last) && last.sign == sign ? last.silence + 1 : 0);
        Update();
        return !wasGone;
    }

    /// <summary>Servers that still hold their locks, but have stopped sending heartbeats.</summary>
    public int[] FindHanging() => [.. known.Where(one => one.Value.silence >= LongestSilence).Select(one => one.Key)];

    /// <summary>Servers that weren't seen for too long.</summary>
    public int[] FindGone(long now) => [.. known.Where(one => now - one.Value.time > TimeToReturn).Select(one => one.Key)];

    /// <returns>The server; null if it isn't known any more.</returns>
    public KnownServer? GiveUp(int number)
    {
        if (!known.TryRemove(number, out var last)) return null;
        gone[number] = last.sign;
        Update();
        return last.server;
    }

    /// <summary>
    /// Rebuilds the list of present servers. Without the lock, a server could stay in the list if it is given up while another one is seen.
    /// </summary>
    private void Update()
    {
        lock (access) machines = [.. known.Values.Select(one => one.server)];
    }

    /// <param name="silence">The number of checks since the last new sign.</param>
    private sealed record Sight(KnownServer server, long time, string sign, int silence);
}
