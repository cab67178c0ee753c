using KX.Engine;
using Npgsql;
using Server.Machines;

namespace Cluster.Machines;

/// <summary>Tells the owner which servers there are, and what should be the same on all of their machines but isn't.</summary>
internal static class ServerLog
{
    /// <summary>By how many seconds clocks can differ. People notice more than that when their calls go to one machine and then to another.</summary>
    private const double MostAhead = 5;

    /// <param name="self">The server that writes the log; none as long as it only begins.</param>
    public static void Come(KnownServer? self, KnownServer other)
    {
        Log.Info($"The server at {Describe(other)} has the same people");
        if (self != null) Compare(self, other);
    }

    public static void Go(KnownServer other, string reason) => Log.Info($"The server at {Describe(other)} {reason}");

    /// <summary>Warns of servers that differ. A newer program is meant to have other rules, and other content.</summary>
    public static void Compare(KnownServer self, KnownServer other)
    {
        if (self.program != other.program) return;
        const string Needed = "Both need the same program, and the same files in \"content\"";
        if (self.rules != other.rules)
            Log.Warning($"The server at {Describe(other)} has other rules, so people here can't meet those there. {Needed}");
        else if (self.content != other.content)
            Log.Warning($"The server at {Describe(other)} has other prices, rewards, events, texts or pictures, "
                + $"and it is chance which of them somebody gets. {Needed}");
    }

    /// <summary>Warns of a wrong clock. All machines know that of the database.</summary>
    public static async Task CompareClock(NpgsqlConnection connection)
    {
        await using var question = new NpgsqlCommand("select extract(epoch from clock_timestamp())::float8", connection);
        var ahead = (DateTimeOffset.UtcNow - DateTimeOffset.UnixEpoch).TotalSeconds - (double)(await question.ExecuteScalarAsync())!;
        if (Math.Abs(ahead) > MostAhead)
            Log.Warning($"The clock of this machine is {Math.Abs(ahead):0} seconds {(ahead > 0 ? "ahead of" : "behind")} that of the database. "
                + "All machines need the same time");
    }

    private static string Describe(KnownServer server) => $"{server.host}:{server.port}";
}
