using Server.Store;

namespace Server.Machines;

/// <summary>
/// Once there is a server with a newer program, it does all that changes people: an older one would drop what it doesn't know of them, and has other
/// prices. The older one still leads its matches, and hands on everything else.
/// </summary>
internal sealed class Handover(OtherServers otherServers)
{
    private static readonly TimeSpan patience = TimeSpan.FromSeconds(20), look = TimeSpan.FromMilliseconds(200);

    /// <param name="there">Asks the newer server, and the next one if that ends before it answers.</param>
    /// <exception cref="IOException">Only a newer program may do it, and there is none now.</exception>
    public async Task<T> Do<T>(Func<Task<T>> here, Func<KnownServer, Task<T>> there)
    {
        var mayTry = true;
        for (var time = TimeSpan.Zero; time < patience; time += look)
        {
            if (FindNewer() is { } newer)
                try
                {
                    return await there(newer);
                }
                catch (IOException) when (otherServers.all.All(server => server.number != newer.number)) { } // another one can answer
            else if (mayTry)
                try
                {
                    return await here();
                }
                catch (NewerProgramException)
                {
                    mayTry = false; // it has just come, or comes back in a moment
                }
            await Task.Delay(look);
        }
        throw new IOException("The server that may do this isn't there");
    }

    /// <summary>The server with the newest program, if that is newer than this one's. Of several it is the one with the fewest people.</summary>
    private KnownServer? FindNewer() => otherServers.all.Where(server => server.program > KnownServer.OwnProgram)
        .OrderByDescending(server => server.program).ThenBy(server => server.people).FirstOrDefault();
}
