using Cluster;
using Cluster.Store;
using Server.Web;

return ServerProgram.Run(args, ClusterOptions.Help, arguments =>
{
    var options = ClusterOptions.Read(arguments);
    var end = new CancellationTokenSource();
    return new(options.server, options.place, () => new RunningServer(options.server, () => Open(options, end).GetAwaiter().GetResult()), end.Token);
});

static async Task<PostgresStore> Open(ClusterOptions options, CancellationTokenSource end)
{
    // rules that ask the database in the midst of a call hold their threads until it answers
    ThreadPool.SetMinThreads(200, 200);
    await DatabaseClaim.Take(options.database, end.Cancel);
    var store = await PostgresStore.Open(options.database);
    try
    {
        if (options.box != null) await store.MoveIn(options.box);
        if (options.isRestored) await store.SetRestored();
        return store;
    }
    catch
    {
        store.Dispose();
        throw;
    }
}
