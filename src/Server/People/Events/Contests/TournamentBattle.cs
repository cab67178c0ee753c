using VL2.ServerApi;
using static VL2.ServerApi.HistoryListTO;

namespace Server.People;

/// <summary>A battle of an event's tournament. It stores the player's place before the battle, so that the client can show the change.</summary>
internal sealed class TournamentBattle
{
    private readonly CallContext context;
    private readonly EventContest day;
    private readonly int place, points, battles;

    private TournamentBattle(CallContext context, EventContest day)
    {
        (this.context, this.day, battles) = (context, day, day.GetScores(context.person).Count);
        if (day.FindPlace(context.person) is not { } before) return;
        place = day.GetStandings(context, before).FindPlace(context.person.id);
        points = before.points;
    }

    /// <summary>Must be called before the match is counted.</summary>
    /// <returns>Null if the match doesn't belong to a tournament.</returns>
    public static TournamentBattle? Find(CallContext context, HistoryItem match)
    {
        var occurrence = context.FindEvent(match);
        return occurrence?.rules.tournament == null ? null : new(context, EventContest.OfDay(context, occurrence, match));
    }

    /// <returns>Null if the battle didn't count, for instance because the player had no battles left on that day.</returns>
    public TournamentGainTO? Describe()
    {
        var scores = day.GetScores(context.person);
        if (scores.Count == battles) return null;
        return new()
        {
            score = scores[^1],
            placeBefore = place,
            pointsBefore = points,
            people = ContestMapper.ShowScores(context, day.GetStandings(context, day.FindPlace(context.person))),
        };
    }
}
