using System.Collections.Concurrent;
using Server.Machines;

namespace Cluster.Machines;

/// <summary>Which of the other servers are there. Each shows itself every second with another sign, so one that doesn't has gone, or hangs.</summary>
internal sealed class Sightings
{
    /// <summary>For how many milliseconds a server can be on its way back.</summary>
    public const long TimeToReturn = 2000;

    /// <summary>
    /// For how many looks a server can show nothing before it is taken for one that hangs. Others can only look while the database is there.
    /// </summary>
    private const int LongestSilence = 5;

    private readonly ConcurrentDictionary<int, Sight> known = new();

    /// <summary>Servers that were given up, with their last sign.</summary>
    private readonly ConcurrentDictionary<int, string> gone = new();
    private readonly Lock access = new();
    private volatile KnownServer[] machines = [];

    public IReadOnlyCollection<KnownServer> present => machines;

    /// <summary>Begins to look again. Nobody could do so for a while, and nobody was silent by their own fault.</summary>
    public void BeginAnew(long now)
    {
        foreach (var (number, last) in known) known[number] = last with { time = now, silence = 0 };
    }

    /// <returns>False if the server was given up, and doesn't know that yet.</returns>
    public bool See(KnownServer server, string sign, long now)
    {
        var number = server.number;
        if (gone.TryGetValue(number, out var lastSign) && lastSign == sign) return true; // only what is left of it
        var wasGone = gone.TryRemove(number, out _);
        known[number] = new(server, now, sign, known.TryGetValue(number, out var last) && last.sign == sign ? last.silence + 1 : 0);
        Update();
        return !wasGone;
    }

    /// <summary>Servers that still hold their locks, but don't show themselves any more.</summary>
    public int[] FindHanging() => [.. known.Where(one => one.Value.silence >= LongestSilence).Select(one => one.Key)];

    /// <summary>Servers that weren't seen for too long.</summary>
    public int[] FindGone(long now) => [.. known.Where(one => now - one.Value.time > TimeToReturn).Select(one => one.Key)];

    /// <returns>The server; null if nobody knows it any more.</returns>
    public KnownServer? GiveUp(int number)
    {
        if (!known.TryRemove(number, out var last)) return null;
        gone[number] = last.sign;
        Update();
        return last.server;
    }

    /// <summary>Renews the list. One may be seen while another is given up, and whoever has gone must not stay.</summary>
    private void Update()
    {
        lock (access) machines = [.. known.Values.Select(one => one.server)];
    }

    /// <param name="silence">How many looks ago it had another sign.</param>
    private sealed record Sight(KnownServer server, long time, string sign, int silence);
}
