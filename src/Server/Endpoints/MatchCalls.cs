using Server.People;
using VL2.ServerApi;
using static VL2.ServerApi.HistoryListTO;

namespace Server.Endpoints;

/// <summary>Calls for finding and preparing matches.</summary>
public static class MatchCalls
{
    public static Task<ChooseGameServerResponseTO> FindLine(Turn turn, Visitor visitor) => turn.server.matches.ways.Find(turn.person.id, visitor);

    /// <summary>
    /// Chooses the server for a client's matches. All clients of a match need the same rules, so a client whose rules no server has is refused.
    /// </summary>
    public static Task<ChooseGameServerResponseTO> Choose(Turn turn, Visitor visitor, ChooseGameServerTO request)
    {
        if (!turn.server.matches.ways.Allow(request.exact)) turn.server.rulebook.Check(request.exact);
        Task.Run(turn.server.matches.Prepare).LogFaults("Matches can't be prepared"); // so that the match doesn't wait for the records
        return turn.server.matches.ways.Find(turn.person.id, visitor, request.exact, request.group);
    }

    /// <param name="request">Contains the hash of the client's rules. Older clients don't send it, and get all rooms.</param>
    public static async Task<OpenRoomsTO> GetOpenRooms(Turn turn, FindRoomsTO? request = null)
        => new() { rooms = await turn.server.matches.distantRooms.DescribeOpen(turn.person.id, request?.exact) };

    public static async Task<ModelTO> BringMap(Turn turn, MapPackTO request)
    {
        await turn.server.matches.distantRooms.BringMap(turn.person.id, request);
        return new();
    }

    /// <summary>Returns a map that a player has made. The record is empty if no room or match uses the map.</summary>
    public static async Task<MapPackTO> GetMap(Turn turn, MapPackTO request)
        => await turn.server.matches.distantRooms.FindMap(turn.person.id, request.mark ?? "") is { } pack
            ? new() { mark = request.mark, pack = pack } : new();

    public static OpponentInfoResponseTO GetOpponent(Turn turn, OpponentInfoTO request)
        => turn.FindOpponent(turn.person.ChooseHero(request.heroId), request.conditions);

    public static BuyRaiseBattleHeroResponseTO RaiseHero(Turn turn, BuyRaiseBattleHeroTO request)
        => new() { newHeroLevel = turn.Raise(turn.GetHero(request.heroId)) };

    /// <summary>Accepts an invitation to a room. Returns whether the invitation was still valid.</summary>
    public static async Task<GameCheckResponseTO> Accept(Turn turn, CustomGameCheckTO request)
        => new() { isLike = await turn.server.matches.distantInvitations.Accept(turn.person.id, request.roomId) };

    public static void Decline(Turn turn, IdTO request) => turn.server.matches.distantInvitations.Decline(turn.person.id, request.id);
}

/// <summary>The recorded matches of players. Everybody can look at them, and watch them again.</summary>
public static class HistoryCalls
{
    public static async Task<HistoryListTO> Get(Turn turn, IdTO request)
        => new() { list = await turn.server.history.Of((await turn.FindOther(request.id)).person.id) };

    public static async Task<HistoryListTO> GetBest(Turn turn) => new() { list = await turn.server.history.GetBest(turn.person.clock.system) };

    public static async Task<HistoryItem> GetOne(Turn turn, Visitor visitor, IdTO request)
        => await turn.server.history.Find(request.id, visitor.address) ?? throw Forgotten();

    public static async Task<GameHistoryTO> GetGame(Turn turn, Visitor visitor, IdTO request)
        => await turn.server.history.FindGame(request.id, visitor.address) ?? throw Forgotten();

    private static Refusal Forgotten() => new(ErrorCode.NOT_FOUND, "Nobody remembers this match");
}
