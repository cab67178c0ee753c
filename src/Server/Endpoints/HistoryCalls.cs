using VL2.ServerApi;
using static VL2.ServerApi.HistoryListTO;

namespace Server.Endpoints;

/// <summary>The last matches of people. Everybody may look at them, and watch them again.</summary>
public static class HistoryCalls
{
    public static async Task<HistoryListTO> Get(Turn turn, IdTO request)
        => new() { list = await turn.server.history.Of((await turn.FindOther(request.id)).person.id) };

    public static async Task<HistoryListTO> GetBest(Turn turn) => new() { list = await turn.server.history.GetBest(turn.now) };

    public static async Task<HistoryItem> GetOne(Turn turn, Visitor visitor, IdTO request)
        => await turn.server.history.Find(request.id, visitor.address) ?? throw Forgotten();

    public static async Task<GameHistoryTO> GetGame(Turn turn, Visitor visitor, IdTO request)
        => await turn.server.history.FindGame(request.id, visitor.address) ?? throw Forgotten();

    private static Refusal Forgotten() => new(ErrorCode.NOT_FOUND, "Nobody remembers this match");
}
