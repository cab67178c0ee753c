using System.Collections.Concurrent;
using Server.Machines;

namespace Cluster.Machines;

/// <summary>
/// Tracks which of the other servers are alive. Each server has a sign, which is a text that changes with every heartbeat. A server counts as hanging
/// if its sign stays the same for too long, and as gone if it isn't seen at all for too long.
/// </summary>
internal sealed class Heartbeats
{
    /// <summary>For how many milliseconds a server may be disconnected before it is given up.</summary>
    public const long TimeToReturn = 2000;

    /// <summary>
    /// The number of checks without a new sign after which a server counts as hanging. Checks are counted instead of seconds, because both heartbeats
    /// and checks stop while the database is away.
    /// </summary>
    private const int LongestSilence = 5;

    private readonly ConcurrentDictionary<int, Heartbeat> known = new();

    /// <summary>Servers that were given up, with their last sign.</summary>
    private readonly ConcurrentDictionary<int, string> gone = new();
    private readonly Lock mutex = new();
    private volatile ServerInfo[] machines = [];

    public IReadOnlyCollection<ServerInfo> present => machines;

    /// <summary>Restarts all timeouts after this server was disconnected from the database, since it couldn't see any heartbeats meanwhile.</summary>
    public void ResetTimeouts(long now)
    {
        foreach (var (number, last) in known) known[number] = last with { time = now, silence = 0 };
    }

    /// <returns>False if the server was given up, but has sent a heartbeat since then.</returns>
    public bool See(ServerInfo server, string sign, long now)
    {
        var number = server.number;
        if (gone.TryGetValue(number, out var lastSign) && lastSign == sign) return true; // given up, and without a new heartbeat since then
        var wasGone = gone.TryRemove(number, out _);
        known[number] = new(server, now, sign, known.TryGetValue(number, out var last) && last.sign == sign ? last.silence + 1 : 0);
        Update();
        return !wasGone;
    }

    /// <summary>The numbers of the servers that are still connected to the database, but have stopped sending heartbeats.</summary>
    public int[] FindHanging() => [.. known.Where(one => one.Value.silence >= LongestSilence).Select(one => one.Key)];

    /// <summary>The numbers of the servers that weren't seen for longer than <see cref="TimeToReturn"/>.</summary>
    public int[] FindGone(long now) => [.. known.Where(one => now - one.Value.time > TimeToReturn).Select(one => one.Key)];

    /// <returns>The server; null if it isn't known.</returns>
    public ServerInfo? Remove(int number)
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
        lock (mutex) machines = [.. known.Values.Select(one => one.server)];
    }

    /// <param name="silence">The number of checks since the last new sign.</param>
    private sealed record Heartbeat(ServerInfo server, long time, string sign, int silence);
}
