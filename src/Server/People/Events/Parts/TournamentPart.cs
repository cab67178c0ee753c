using Server.Economy;
using VL2.ServerApi;
using static VL2.ServerApi.ChallengesResponseTO;
using static VL2.ServerApi.HistoryListTO;

namespace Server.People;

/// <summary>The tournament of an event, in which a few battles count each day.</summary>
internal sealed class TournamentPart() : EventPart<Tournament>(rules => rules.tournament)
{
    /// <summary>The id of the additional set of rules for today's battles; 0 for none.</summary>
    public int rulesOfToday
        => rules.rules.Length == 0 ? 0 : EventBattle.FindRules(context.server.records, rules.rules[context.person.today.number % rules.rules.Length]);

    public override void Show(ChallengeItemTO record)
    {
        if (phase > ChallengePhase.Soon) record.dailyTournament = ContestMapper.Of(context, occurrence, rules);
    }

    /// <summary>Leaving at once also uses up a battle. Otherwise players could leave until they meet a weak opponent.</summary>
    public override void OnBattle(HistoryItem match, HistoryItem.Player ownResult, bool isFought)
    {
        if (!isFought) Add(match, score: 0);
    }

    /// <summary>
    /// A victory over an opponent who left at once doesn't count for the tournament. Otherwise friends could give each other victories.
    /// </summary>
    public override int Count(EventMatch match)
        => match.isOwn && match.isWon == match.own.win ? Add(match.record, rules.GetScore(match.record, match.own)) : 0;

    /// <summary>Does nothing, since <see cref="ContestPrizes"/> ends the contests.</summary>
    public override void End(RewardGrant grant, DropItemResponseTO.EventEndTO eventEnd) { }

    /// <returns>By how much the battle improves the score of the day.</returns>
    private int Add(HistoryItem match, int score)
    {
        var contest = EventContest.OfDay(context, occurrence, match);
        var scores = contest.GetScores(context.person);
        if (scores.Count >= rules.battles || contest.IsOver(context.now)) return 0;
        var more = rules.Sum([.. scores, score]) - rules.Sum(scores);
        contest.Add(context, more, score);
        return more;
    }
}
