using Server.People;
using VL2.ServerApi;
using static VL2.ServerApi.HistoryListTO;

namespace Server.Endpoints;

/// <summary>Calls for finding and preparing matches.</summary>
public static class MatchCalls
{
    public static Task<ChooseGameServerResponseTO> FindMatchServer(CallContext context, CallOrigin callOrigin)
        => context.server.matches.serverSelector.Find(context.person.id, callOrigin);

    /// <summary>
    /// Chooses the server for a client's matches. All clients of a match need the same rules, so a client whose rules no server has is refused.
    /// </summary>
    public static Task<ChooseGameServerResponseTO> Choose(CallContext context, CallOrigin callOrigin, ChooseGameServerTO request)
    {
        if (!context.server.matches.serverSelector.SupportsRules(request.exact)) context.server.rulebook.Check(request.exact);
        Task.Run(context.server.matches.Prepare).LogErrors("The data for matches can't be loaded"); // so that the match doesn't wait for the records
        return context.server.matches.serverSelector.Find(context.person.id, callOrigin, request.exact, request.group);
    }

    /// <param name="request">Contains the hash of the client's rules. Older clients don't send it, and get all rooms.</param>
    public static async Task<OpenRoomsTO> GetOpenRooms(CallContext context, FindRoomsTO? request = null)
        => new() { rooms = await context.server.matches.crossServerRooms.ListOpenRooms(context.person.id, request?.exact) };

    public static async Task<ModelTO> UploadMap(CallContext context, MapPackTO request)
    {
        await context.server.matches.crossServerRooms.UploadMap(context.person.id, request);
        return new();
    }

    /// <summary>Returns a map that a player has made. The record is empty if no room or match uses the map.</summary>
    public static async Task<MapPackTO> GetMap(CallContext context, MapPackTO request)
        => await context.server.matches.crossServerRooms.FindMap(context.person.id, request.mark ?? "") is { } pack
            ? new() { mark = request.mark, pack = pack } : new();

    public static OpponentInfoResponseTO GetOpponentStrength(CallContext context, OpponentInfoTO request)
        => context.FindOpponent(context.person.ChooseHero(request.heroId), request.conditions);

    public static BuyRaiseBattleHeroResponseTO BorrowLevels(CallContext context, BuyRaiseBattleHeroTO request)
        => new() { newHeroLevel = context.Raise(context.GetHero(request.heroId)) };

    /// <summary>Accepts an invitation to a room. Returns whether the invitation was still valid.</summary>
    public static async Task<GameCheckResponseTO> Accept(CallContext context, CustomGameCheckTO request)
        => new() { isLike = await context.server.matches.crossServerInvitations.Accept(context.person.id, request.roomId) };

    public static void Decline(CallContext context, IdTO request)
        => context.server.matches.crossServerInvitations.Decline(context.person.id, request.id);
}

/// <summary>The recorded matches of players. Everybody can look at them, and watch them again.</summary>
public static class HistoryCalls
{
    public static async Task<HistoryListTO> Get(CallContext context, IdTO request)
        => new() { list = await context.server.history.Of((await context.FindOther(request.id)).person.id) };

    public static async Task<HistoryListTO> GetBestMatches(CallContext context)
        => new() { list = await context.server.history.GetBest(context.person.clock.system) };

    public static async Task<HistoryItem> GetMatch(CallContext context, CallOrigin callOrigin, IdTO request)
        => await context.server.history.Find(request.id, callOrigin.address) ?? throw Forgotten();

    public static async Task<GameHistoryTO> GetGame(CallContext context, CallOrigin callOrigin, IdTO request)
        => await context.server.history.FindGame(request.id, callOrigin.address) ?? throw Forgotten();

    private static RefusedException Forgotten() => new(ErrorCode.NOT_FOUND, "The match isn't stored any more");
}
