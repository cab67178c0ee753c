using System.Text;
using Server.Store;

namespace Cluster.Store;

/// <summary>Counts what nobody may do too often. The counts are in the database, so that the limits apply to all servers together.</summary>
/// <param name="kind">What is counted. Each kind has its own counters.</param>
internal sealed class PostgresAttemptCounters(Postgres database, string kind) : IAttemptCounters
{
    /// <summary>Expired counters are deleted after this many attempts to add something.</summary>
    private const int CleanupInterval = 1000;

    /// <summary>
    /// The condition for deleting counters. Expired ones are kept for some time, because the clock of another server can be behind.
    /// </summary>
    private const string IsOver = "number <= least($2, (extract(epoch from now()) * 1000)::bigint) - 2 * 24 * 3600 * 1000";

    private int added;

    public bool TryAdd(string name, long from, long count, long max)
    {
        if (Interlocked.Increment(ref added) % CleanupInterval == 0) Run($"delete from tallies where kind = $1 and {IsOver}", kind, from);
        return database.Find("""
            insert into tallies values ($1, $2, $3::bigint + $4::bigint)
            on conflict (kind, name) do update set number = greatest(tallies.number, $3) + $4 where greatest(tallies.number, $3) + $4 <= $5
            returning true
            """, row => row.GetBoolean(0), kind, GetBytes(name), from, count, max).GetBlocking();
    }

    public void Subtract(string name, long count)
        => Run("update tallies set number = number - $3 where kind = $1 and name = $2", kind, GetBytes(name), count);

    public long Get(string name)
        => database.Find("select number from tallies where kind = $1 and name = $2", row => row.GetInt64(0), kind, GetBytes(name)).GetBlocking();

    private void Run(string command, params object[] values) => database.Run((command, values)).GetAwaiter().GetResult();

    private static byte[] GetBytes(string name) => Encoding.UTF8.GetBytes(name);
}
