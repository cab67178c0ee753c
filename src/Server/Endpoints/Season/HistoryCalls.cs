/*
 * Reads matches from turn.server.history: the list of one person, the best ones, or a single match
 * by its number, where a missing one ends in a refusal.
 */
using VL2.ServerApi;
using static VL2.ServerApi.HistoryListTO;

namespace Server.Endpoints;

/// <summary>The last matches of people. Everybody may look at them, and watch them again.</summary>
public static class HistoryCalls
{
    public static HistoryListTO Get(Turn turn, IdTO request) => new() { list = turn.server.history.Of(turn.FindOther(request.id).person.id) };

    public static HistoryListTO GetBest(Turn turn) => new() { list = turn.server.history.GetBest(turn.now) };

    /// <summary>
    /// Gives the match's entry in the list, while GetGame gives the stored game under the same kind
    /// of number.
    /// </summary>
    public static HistoryItem GetOne(Turn turn, IdTO request) => turn.server.history.Find(request.id) ?? throw Forgotten();

    public static GameHistoryTO GetGame(Turn turn, IdTO request) => turn.server.history.FindGame(request.id) ?? throw Forgotten();

    private static Refusal Forgotten() => new(ErrorCode.NOT_FOUND, "Nobody remembers this match");
}
