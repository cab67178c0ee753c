using Server.Store;

namespace Server.Machines;

/// <summary>
/// Lets the servers with the newest program make all changes to players' documents. An older program would drop fields that it doesn't know, and has
/// other prices. Older servers still run their own matches.
/// </summary>
internal sealed class NewerServerForwarder(OtherServers otherServers)
{
    private static readonly TimeSpan timeout = TimeSpan.FromSeconds(20), look = TimeSpan.FromMilliseconds(200);

    /// <param name="there">Asks a server with a newer program. Can be called more than once, if servers shut down before they answer.</param>
    /// <exception cref="IOException">Only a server with a newer program may make the change, and none is available.</exception>
    public async Task<T> Do<T>(Func<Task<T>> here, Func<ServerInfo, Task<T>> there)
    {
        var mayTry = true;
        for (var time = TimeSpan.Zero; time < timeout; time += look)
        {
            if (FindNewer() is { } newer)
                try
                {
                    return await there(newer);
                }
                catch (IOException) when (otherServers.all.All(server => server.number != newer.number)) { } // it has shut down, so try again
            else if (mayTry)
                try
                {
                    return await here();
                }
                catch (NewerProgramException)
                {
                    mayTry = false; // only a server with a newer program can do this, so wait for one
                }
            await Task.Delay(look);
        }
        throw new IOException("No server is running that may do this");
    }

    /// <summary>
    /// The server with the newest program; null if no other program is newer than this one. Of several, the one with the fewest players.
    /// </summary>
    private ServerInfo? FindNewer() => otherServers.all.Where(server => server.program > ServerInfo.OwnProgram)
        .OrderByDescending(server => server.program).ThenBy(server => server.people).FirstOrDefault();
}
