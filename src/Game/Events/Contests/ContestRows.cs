using VL2.Leaderboards;
using VL2.Profiles;
using VL2.ServerApi;
using static VL2.ServerApi.ChallengesTO.ChallengeRaceTO;

namespace VL2.Events.Contests;

/// <summary>Creates the rows of a ranking, with the rewards above the places that earn them.</summary>
internal static class ContestRows
{
    /// <summary>
    /// The points that would fill a progress bar in a race, as a multiple of the difference between the first and the last player. It is above 1, so
    /// that even the first player's bar isn't full.
    /// </summary>
    private const float WholeWay = 1.1f;

    public static LeaderboardRow[] Of(RacePlayerTO[] ladder, RaceRewardTO[] prizes)
    {
        var rows = new List<LeaderboardRow>();
        var from = 1;
        int[] points = [.. ladder.Select(person => person.progress).DefaultIfEmpty()];
        var (last, whole) = (points.Min(), WholeWay * int.Max(1, points.Max() - points.Min()));
        foreach (var prize in prizes)
        {
            rows.Add(Head(from, prize.topNumber, prize.rewards));
            rows.AddRange(ladder.Where(person => person.position >= from && person.position <= prize.topNumber)
                .Select(person => Show(person) with { way = (person.progress - last) / whole }));
            from = prize.topNumber + 1;
        }
        return [.. rows];
    }

    /// <summary>Creates the ranking of a tournament. Each step is either a player, or the reward for the players listed below it.</summary>
    public static LeaderboardRow[] Of(DailyTournamentTO.StepTO[] steps) => Array.ConvertAll(steps, step
        => step.score is { } score ? Show(score) : (LeaderboardRow)Head(step.reward!.from, step.reward.to, step.reward.rewards));

    private static LeaderboardHeading Head(int from, int to, CargoTO[]? rewards)
        => new(from == to ? "Board|Place" : "Board|Places", from, to) { rewards = rewards ?? [] };

    private static LeaderboardPlayer Show(RacePlayerTO person)
        => Show(person.position, person.userId, person.name, person.progress,
            new(person.avatarIndex, person.avatarBorderIndex, sign: 0, isComputer: false) { isPremium = person.premiumFlag });

    private static LeaderboardPlayer Show(DailyTournamentTO.UserScoreTO score)
        => Show(score.place, score.userId, score.name, score.rating,
            new(score.avatarIndex, score.avatarBorderIndex, sign: 0, isComputer: false) { isPremium = score.premiumFlag });

    private static LeaderboardPlayer Show(int place, long userId, string? name, int points, PlayerLook look)
        => new(place, userId, name ?? "", look, points) { sign = userId < 0 ? "icon/clockwork" : default };
}
