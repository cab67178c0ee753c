using Cluster;
using Cluster.Machines;
using Cluster.Store;
using KX.Engine;
using Npgsql;
using Server.Web;

return ServerProgram.Run(args, ClusterOptions.Help, arguments =>
{
    var options = ClusterOptions.Read(arguments);
    return new(options.server, options.place, () => TryStart(options).GetAwaiter().GetResult());
});

static async Task<RunningServer> TryStart(ClusterOptions options)
{
    try
    {
        return await Start(options);
    }
    catch (NpgsqlException error)
    {
        throw new IOException(Postgres.Explain(error), error);
    }
}

static async Task<RunningServer> Start(ClusterOptions options)
{
    // Lets the thread pool add up to this many threads per processor without a delay. Some code blocks its thread until the database responds, and
    // the response needs another thread. With the default of one, calls would wait for threads when many players come at the same time.
    AppContext.SetData("System.Threading.ThreadPool.Blocking.ThreadsToAddWithoutDelay_ProcCountFactor", 100);
    // When the database hangs, Npgsql blocks a thread for each command that it tries to cancel. The thread pool doesn't notice that these threads are
    // blocked, and adds others only slowly. So its minimum includes one for each connection.
    ThreadPool.SetMinThreads(Environment.ProcessorCount + Postgres.MaxConnectionsPerServer, Environment.ProcessorCount);
    Log.Info($"Reading news, \"content\", and the lists of silenced and removed players from {options.server.folder}");
    var host = options.host ?? await ClusterServers.FindOwnAddress(options.database);
    return new(options.server with { host = host }, () => ClusterDatabase.Open(options.database, async store =>
    {
        if (options.box != null)
            Log.Info($"Players imported from {options.box}: {await store.Import(options.box)}. Leave out --from at the next start");
        if (!options.isRestored) return;
        await store.SetRestored();
        Log.Info("All players will be told that a backup was restored. Leave out --restored at the next start, or they will be told again");
    }).GetAwaiter().GetResult());
}
