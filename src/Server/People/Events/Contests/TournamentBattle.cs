using VL2.ServerApi;
using static VL2.ServerApi.HistoryListTO;

namespace Server.People;

/// <summary>A battle of an event's tournament. It stores the player's place before the battle, so that the client can show the change.</summary>
internal sealed class TournamentBattle
{
    private readonly Turn turn;
    private readonly EventContest day;
    private readonly int place, points, battles;

    private TournamentBattle(Turn turn, EventContest day)
    {
        (this.turn, this.day, battles) = (turn, day, day.GetScores(turn.person).Count);
        if (day.FindPlace(turn.person) is not { } before) return;
        place = day.GetStandings(turn, before).FindPlace(turn.person.id);
        points = before.points;
    }

    /// <summary>Must be called before the match is counted.</summary>
    /// <returns>Null if the match doesn't belong to a tournament.</returns>
    public static TournamentBattle? Find(Turn turn, HistoryItem match)
    {
        var days = turn.FindEvent(match);
        return days?.rules.tournament == null ? null : new(turn, EventContest.OfDay(turn, days, match));
    }

    /// <returns>Null if the battle didn't count, for instance because the player had no battles left on that day.</returns>
    public TournamentGainTO? Describe()
    {
        var scores = day.GetScores(turn.person);
        if (scores.Count == battles) return null;
        return new()
        {
            score = scores[^1],
            placeBefore = place,
            pointsBefore = points,
            people = ContestRecords.ShowScores(turn, day.GetStandings(turn, day.FindPlace(turn.person))),
        };
    }
}
