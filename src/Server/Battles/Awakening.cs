namespace Server.Battles;

/// <summary>
/// Runs when this server works again after its machine has hung or was disconnected. Meanwhile the other servers have told its players that their
/// matches and rooms are gone. So it removes all players who are now connected to another server.
/// </summary>
internal sealed class Awakening(MatchServer server, TimeProvider time)
{
    /// <summary>
    /// How long to wait until clients that still play here have sent something and other servers have reported their players, and then until the
    /// matches without players have ended.
    /// </summary>
    private static readonly TimeSpan timeToSpeak = TimeSpan.FromSeconds(3), timeToEnd = TimeSpan.FromSeconds(2);

    public async Task LetGo()
    {
        await Task.Delay(timeToSpeak, time);
        server.matches.EndDeserted();
        await Task.Delay(timeToEnd, time);
        server.LetGoOfThoseElsewhere();
    }
}
