namespace Server.Battles;

/// <summary>
/// Ends the matches that everybody has left, and then removes players who have gone to another server. Runs when this server works again after the
/// other servers had given it up, for instance because its machine had hung.
/// </summary>
internal sealed class OutageCleanup(MatchServer server, TimeProvider time)
{
    /// <summary>How long to wait until this server knows again who is still here, and then until the deserted matches have ended.</summary>
    private static readonly TimeSpan timeToSpeak = TimeSpan.FromSeconds(3), timeToEnd = TimeSpan.FromSeconds(2);

    public async Task Run()
    {
        await Task.Delay(timeToSpeak, time);
        server.matches.EndDeserted();
        await Task.Delay(timeToEnd, time);
        server.DisconnectMovedPlayers();
    }
}
