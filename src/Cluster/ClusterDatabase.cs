using Cluster.Machines;
using Cluster.Store;
using Server.Machines;
using Server.Store;

namespace Cluster;

/// <summary>Opens a database of people, and finds the other servers that share it.</summary>
public static class ClusterDatabase
{
    /// <param name="address">The address of the database as Npgsql reads it, such as "Host=...;Username=...".</param>
    /// <param name="prepare">Changes the stored people before this server uses them; null to change nothing.</param>
    public static async Task<(IStore store, OtherServers otherServers)> Open(string address, Func<PostgresStore, Task>? prepare = null)
    {
        var store = await PostgresStore.Open(address);
        try
        {
            if (prepare != null) await prepare(store);
            return (store, await ClusterServers.Open(address));
        }
        catch
        {
            store.Dispose();
            throw;
        }
    }
}
