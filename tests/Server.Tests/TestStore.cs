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
/// Where tests store players: on this machine, or in the database in the environment variable VELMORA_TEST_DATABASE, such as "Host=...;Username=...".
/// There each test has its own tables. Tests with the trait "Store" run with both: .ci/run starts a database for them.
/// </summary>
internal static class TestStore
{
    public static readonly string? database = Environment.GetEnvironmentVariable("VELMORA_TEST_DATABASE");

    /// <summary>Opens a store that is used only once.</summary>
    public static IStore Open() => database == null ? new MemoryStore() : Open(database, $"{Guid.NewGuid():N}");

    /// <summary>
    /// Opens a store that can be opened again. In a database the tables are named after the folder only: names are cut off, and the beginning of a
    /// long path would be the same for all tests.
    /// </summary>
    public static IStore Open(TestFolder folder)
        => database == null ? new SqliteStore(folder.path)
            : Open(database, Convert.ToHexStringLower(Encoding.UTF8.GetBytes(Path.GetFileName(folder.path))));

    /// <summary>Opens servers that share their players.</summary>
    /// <param name="findOwner">Returns the owner's settings for each server, or null for the usual ones.</param>
    public static GameServer[] OpenServers(int count, TimeProvider? clock = null, Func<int, OwnerSettings?>? findOwner = null)
    {
        SynchronizationContext.SetSynchronizationContext(null); // as below, since servers send requests to each other
        var (memory, all, tables, economy) = (new MemoryStore(), new List<InProcessServers>(), $"{Guid.NewGuid():N}", EconomyReader.Load());
        return [.. Enumerable.Range(0, count).Select(i => new GameServer(database == null ? memory : Open(database, tables), clock, economy,
            SeededMatch.records, database == null ? new InProcessServers(all) : FindOtherServers(database, tables), owner: findOwner?.Invoke(i)))];
    }

    private static OtherServers FindOtherServers(string database, string tables)
        => Task.Run(() => ClusterServers.Open(GetAddress(database, tables))).GetAwaiter().GetResult();

    /// <param name="program">The version number of the program that saves players there; null for this one.</param>
    public static PostgresStore Open(string database, string tables, int? program = null)
    {
        SynchronizationContext.SetSynchronizationContext(null); // since tests may block their threads until an answer arrives
        using (var source = NpgsqlDataSource.Create($"{database};Pooling=false"))
        using (var command = source.CreateCommand($"create schema if not exists \"{tables}\""))
            command.ExecuteNonQuery();
        // most tests don't close their servers, so idle connections have to be closed soon
        return Task.Run(() => PostgresStore.Open(GetAddress(database, tables), program)).GetAwaiter().GetResult();
    }

    private static string GetAddress(string database, string tables)
        => $"{database};Search Path={tables};Connection Idle Lifetime=2;Connection Pruning Interval=1";
}
