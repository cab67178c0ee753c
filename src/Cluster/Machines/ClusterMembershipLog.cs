using KX.Engine;
using Npgsql;
using Server.Machines;

namespace Cluster.Machines;

/// <summary>Logs which servers come and go, and warns of differences between their machines.</summary>
internal static class ClusterMembershipLog
{
    /// <summary>How many seconds this machine's clock may differ from that of the database without a warning.</summary>
    private const double MaxClockDifference = 5;

    /// <param name="self">The server that writes the log; null while it is starting.</param>
    public static void LogJoined(ServerInfo? self, ServerInfo other)
    {
        Log.Info($"The server at {Describe(other)} has joined: it uses the same database");
        if (self != null) Compare(self, other);
    }

    public static void Go(ServerInfo other, string reason) => Log.Info($"The server at {Describe(other)} {reason}");

    /// <summary>Warns if another server has different rules or content, although it runs the same version.</summary>
    public static void Compare(ServerInfo self, ServerInfo other)
    {
        if (self.program != other.program) return;
        const string Needed = "Both need the same program, and the same files in \"content\"";
        if (self.rules != other.rules)
            Log.Warning($"The server at {Describe(other)} has other rules, so its players can't play against those of this server. {Needed}");
        else if (self.content != other.content)
            Log.Warning($"The server at {Describe(other)} has other prices, rewards, events, texts or pictures, "
                + $"so players get different ones depending on their server. {Needed}");
    }

    /// <summary>Warns if this machine's clock differs too much from that of the database.</summary>
    public static async Task CompareClock(NpgsqlConnection connection)
    {
        await using var query = new NpgsqlCommand("select extract(epoch from clock_timestamp())::float8", connection);
        var ahead = (DateTimeOffset.UtcNow - DateTimeOffset.UnixEpoch).TotalSeconds - (double)(await query.ExecuteScalarAsync())!;
        if (Math.Abs(ahead) > MaxClockDifference)
            Log.Warning($"The clock of this machine is {Math.Abs(ahead):0} seconds {(ahead > 0 ? "ahead of" : "behind")} the clock of the database. "
                + "Set the clocks of all machines to the same time");
    }

    private static string Describe(ServerInfo server) => $"{server.host}:{server.port}";
}
