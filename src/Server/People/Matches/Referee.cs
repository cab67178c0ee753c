namespace Server.People;

/// <summary>Here the server hears how matches have ended. Each counts once, however often it's told.</summary>
public static class Referee
{
    public static async Task<MatchSpoils> Settle(this GameServer server, long id, MatchReport report)
    {
        MatchSpoils? spoils = null;
        await server.people.Change(id, null, person =>
        {
            spoils = server.Begin(person).Settle(report);
            return Task.FromResult("");
        });
        return spoils!;
    }
}
