using Cluster.Machines;
using Cluster.Store;
using Server.Machines;
using Server.Store;

namespace Cluster;

/// <summary>The people of a database, and the other servers that have them.</summary>
public static class SharedPeople
{
    /// <param name="address">The address of the database as Npgsql reads it, such as "Host=...;Username=...".</param>
    /// <param name="prepare">What happens to the people before this server knows them.</param>
    public static async Task<(IStore store, OtherServers otherServers)> Open(string address, Func<PostgresStore, Task>? prepare = null)
    {
        var store = await PostgresStore.Open(address);
        try
        {
            if (prepare != null) await prepare(store);
            return (store, await PostgresServers.Open(address));
        }
        catch
        {
            store.Dispose();
            throw;
        }
    }
}
