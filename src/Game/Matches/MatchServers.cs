using VL2.Database;
using VL2.Managers.Multiplayer;
using VL2.Online;
using VL2.ServerApi;

namespace VL2.Matches;

/// <summary>The way to the servers on which people meet for matches.</summary>
public static class MatchServers
{
    public static MultiplayerManager Connect() => new(new TcpConnector(), TcpConnector.GetCurrentMilliseconds);

    /// <summary>Asks the game server where the match can be played. It also has to know by then whom the player leads.</summary>
    public static void Find(Matching.Parameters match, Action<MatchAddress> onFound, Action<Error> onRefused)
        => NetworkManager.SaveHero(match.heroClientId, saved =>
        {
            if (saved.error is { } error) onRefused(error);
            else Choose(match, onFound, onRefused);
        });

    private static void Choose(Matching.Parameters match, Action<MatchAddress> onFound, Action<Error> onRefused)
    {
        var request = new ChooseGameServerTO { matcher = match.matcher, mapId = match.mapId, heroClientId = match.heroClientId, exact = RulesMark.Current };
        NetworkManager.ChooseGameServer(request, answer =>
        {
            if (answer.error is { } error) onRefused(error);
            else if (answer.data is { host: { } host, ticket: { } ticket } found) onFound(new(host, found.port, ticket));
        });
    }
}
