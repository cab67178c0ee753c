using Server.People;
using VL2.ServerApi;
using static VL2.ServerApi.ChallengesResponseTO.ChallengeItemTO;
using static VL2.ServerApi.ChallengesResponseTO.ChallengeItemTO.HeroChallengesTO;

namespace Server.Endpoints;

/// <summary>Events in which each hero has some battles.</summary>
public static class TrialCalls
{
    public static ResetHeroChallengeResponseTO BeginAnew(Turn turn, ResetHeroChallengeTO request)
    {
        var visit = Visit(turn, request.challengeId);
        visit.BeginAnew(request.heroId);
        return new() { resetPriceGems = visit.GetPriceAgain(visit.Read(request.heroId)) };
    }

    public static BuyVictoryHeroChallengeResponseTO BuyVictory(Turn turn, BuyVictoryHeroChallengeTO request)
    {
        var visit = Visit(turn, request.challengeId);
        var points = visit.BuyVictory(request.heroId);
        var loot = new Loot(turn);
        loot.Add(points);
        return new() { points = points.count, victoryPriceGems = visit.GetPriceOfVictory(visit.Read(request.heroId)) };
    }

    /// <summary>In the order in which the heroes have joined the player.</summary>
    internal static HeroChallengesTO Show(Turn turn, EventDays days)
    {
        var (visit, points) = (new TrialVisit(turn, days), days.rules.trials!.points);
        return new()
        {
            maxGames = points.Length,
            rewards = [.. points.Select((count, index) => new RewardTO { wins = index + 1, points = count })],
            items = [.. turn.person.heroes.Select(hero => Show(visit, visit.Read(hero.clientId)))],
        };
    }

    private static HeroChallengeTO Show(TrialVisit visit, Trial trial) => new()
    {
        heroId = trial.hero,
        games = trial.games,
        wins = trial.wins,
        taken = trial.taken,
        resetPriceGems = visit.GetPriceAgain(trial),
        victoryPriceGems = visit.GetPriceOfVictory(trial),
    };

    private static TrialVisit Visit(Turn turn, int number)
        => turn.FindEvent(number) is { rules.trials: not null } days ? new(turn, days) : throw new Refusal(ErrorCode.NOT_FOUND, "There are no such trials now");
}
