namespace Server.Battles;

/// <summary>
/// This server is back, after its machine has hung or was cut off, and the others had given it up. All who have asked them have heard that their
/// matches and rooms here are gone. So it lets go of whoever isn't here any more.
/// </summary>
internal sealed class Awakening(MatchServer server, TimeProvider time)
{
    /// <summary>
    /// How long it takes until whoever still plays here has said so, and other servers have told who is there. Then how long the matches that are
    /// left need to end.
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
