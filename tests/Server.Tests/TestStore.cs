using System.Text;
using Cluster.Machines;
using Cluster.Store;
using Npgsql;
using Server.Economy;
using Server.Machines;
using Server.Store;
using Server.Tests.Battles.Played;
using Server.Tests.Machines;

namespace Server.Tests;

/// <summary>
/// Where tests keep people: on this machine, or in the database that the environment names as VELMORA_TEST_DATABASE, such as "Host=...;Username=...".
/// There each has tables of its own. Tests with the trait "Store" run with both: .ci/run starts a database for them.
/// </summary>
internal static class TestStore
{
    public static readonly string? database = Environment.GetEnvironmentVariable("VELMORA_TEST_DATABASE");

    /// <summary>Opens a store that is needed only once.</summary>
    public static IStore Open() => database == null ? new MemoryStore() : Open(database, $"{Guid.NewGuid():N}");

    /// <summary>
    /// Opens a store that can be opened again. In a database the folder's own name is enough: of a long path it would keep only the beginning, which
    /// all tests share.
    /// </summary>
    public static IStore Open(TestFolder folder)
        => database == null ? new SqliteStore(folder.path)
            : Open(database, Convert.ToHexStringLower(Encoding.UTF8.GetBytes(Path.GetFileName(folder.path))));

    /// <summary>Opens servers that have the same people.</summary>
    /// <param name="findOwner">Gives the owner of each server, if they want anything special.</param>
    public static GameServer[] OpenServers(int count, TimeProvider? clock = null, Func<int, Owner?>? findOwner = null)
    {
        SynchronizationContext.SetSynchronizationContext(null); // as below, since servers ask each other
        var (memory, all, tables, economy) = (new MemoryStore(), new List<NearServers>(), $"{Guid.NewGuid():N}", EconomyReader.Load());
        return [.. Enumerable.Range(0, count).Select(i => new GameServer(database == null ? memory : Open(database, tables), clock, economy,
            SeededMatch.records, database == null ? new NearServers(all) : FindOtherServers(database, tables), owner: findOwner?.Invoke(i)))];
    }

    private static OtherServers FindOtherServers(string database, string tables)
        => Task.Run(() => PostgresServers.Open(GetAddress(database, tables))).GetAwaiter().GetResult();

    /// <param name="program">The number of the program that saves people there, if it isn't this one.</param>
    public static PostgresStore Open(string database, string tables, int? program = null)
    {
        SynchronizationContext.SetSynchronizationContext(null); // many tests hold their threads until an answer comes, so it mustn't need these
        using (var source = NpgsqlDataSource.Create($"{database};Pooling=false"))
        using (var command = source.CreateCommand($"create schema if not exists \"{tables}\""))
            command.ExecuteNonQuery();
        // most tests leave their servers to themselves, so what these don't need any more has to go soon
        return Task.Run(() => PostgresStore.Open(GetAddress(database, tables), program)).GetAwaiter().GetResult();
    }

    private static string GetAddress(string database, string tables)
        => $"{database};Search Path={tables};Connection Idle Lifetime=2;Connection Pruning Interval=1";
}
