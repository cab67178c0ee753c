/*
 * Runs the call measurements of ServerBench against one server process, then against three that
 * share a database, and finally times how players get back in after one of the three is killed.
 * Run owns the list of servers and passes the same list to MeasureReturn, which takes the killed
 * one out. The tokens from the second measurement are the players who have to reconnect.
 */
using System.Diagnostics;
using System.Net.Sockets;

namespace Bench;

/// <summary>The same calls as in <see cref="ServerBench"/>, to one and to three servers with a shared database.</summary>
internal static class ClusterBench
{
    private const int Servers = 3;
    private static readonly TimeSpan betweenTries = TimeSpan.FromMilliseconds(50);

    /// <param name="database">The connection string for Npgsql.</param>
    public static async Task Run(string database)
    {
        var servers = new List<ServerProcess> { new(database) };
        try
        {
            ResultTable.PrintHead();
            Console.WriteLine("one server");
            await ServerBench.MeasureCalls(servers);
            while (servers.Count < Servers) servers.Add(new(database));
            Console.WriteLine($"{Servers} servers");
            await MeasureReturn(servers, await ServerBench.MeasureCalls(servers));
        }
        finally
        {
            foreach (var server in servers) server.Dispose();
        }
    }

    /// <summary>Kills a server, and measures how long it takes until all players can connect to another one.</summary>
    private static async Task MeasureReturn(List<ServerProcess> servers, string[] tokens)
    {
        var port = (await ServerCaller.FindMatchServer(servers[0].client, tokens[0])).port;
        var victim = servers.Find(server => server.port == port)!;
        // Taken out before it is disposed, so that Run's finally block doesn't dispose it again
        // and the players below ask only the remaining servers: with two left, even numbers ask
        // the first, odd ones the second.
        servers.Remove(victim);
        var start = Stopwatch.GetTimestamp();
        victim.Dispose();
        await Parallel.ForAsync(0, tokens.Length, async (i, _) =>
        {
            while (!await TryReturn(servers[i % servers.Count].client, tokens[i])) await Task.Delay(betweenTries, default(CancellationToken));
        });
        ResultTable.Print("reconnecting all players after a server was killed", Stopwatch.GetElapsedTime(start).TotalSeconds, 15, "s");
    }

    private static async Task<bool> TryReturn(HttpClient server, string token)
    {
        try
        {
            var way = await ServerCaller.FindMatchServer(server, token);
            using var connection = new TcpClient();
            await connection.ConnectAsync(way.host, way.port);
            return true;
        }
        catch (Exception error) when (error is SocketException or InvalidOperationException or HttpRequestException)
        {
            // An error answer arrives here too, since ServerCaller.Do throws it as
            // InvalidOperationException. The caller waits and tries again; other exceptions end
            // the run.
            return false;
        }
    }
}
