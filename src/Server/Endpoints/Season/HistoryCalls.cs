using Server.People;
using VL2.ServerApi;
using static VL2.ServerApi.HistoryListTO;

namespace Server.Endpoints;

/// <summary>The last matches of people.</summary>
public static class HistoryCalls
{
    [Endpoint("v/history/get")]
    public static HistoryListTO Get(Turn turn, IdTO request) => new() { list = [.. turn.FindOther(request.id).matches.Select(Of)] };

    [Endpoint("v/history/getById")]
    public static HistoryItem GetOne(Turn turn, IdTO request)
        => turn.person.matches.Find(match => match.matchId == request.id) is { } match ? Of(match)
            : throw new Refusal(ErrorCode.NOT_FOUND, "Nobody remembers this match");

    private static HistoryItem Of(PlayedMatch match) => new()
    {
        matchId = match.matchId,
        mapId = match.mapId,
        winMode = (int)match.winMode,
        startBattleTime = match.begin,
        endBattleTime = match.end,
        storageType = StorageType.Server,
        players = [.. match.players.Select(player => new HistoryItem.Player
        {
            userInfo = new UserInfoSocialBaseTO { userId = player.id, name = player.name },
            heroClientId = player.heroId,
            playerInfo = player.seat,
            win = player.won,
        })],
    };
}
