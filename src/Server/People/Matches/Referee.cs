using VL2.ServerApi;

namespace Server.People;

/// <summary>Here the server hears how matches have ended. Each counts once, however often it's told.</summary>
public static class Referee
{
    public static async Task<MatchSpoils> Settle(this GameServer server, long id, MatchReport match)
        => JSON.Deserialize<MatchSpoils>(await server.people.Change(id, $"match/{match.matchId}",
            person => Task.FromResult(JSON.Serialize(server.Begin(person).Settle(match)))))!;
}
