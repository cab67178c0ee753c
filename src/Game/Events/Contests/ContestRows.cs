using VL2.Boards;
using VL2.Profiles;
using VL2.ServerApi;
using static VL2.ServerApi.ChallengesTO.ChallengeRaceTO;

namespace VL2.Events.Contests;

/// <summary>Everybody at the player's table, and above them what their places bring.</summary>
internal static class ContestRows
{
    public static BoardRow[] Of(RacePlayerTO[] ladder, RaceRewardTO[] prizes)
    {
        var rows = new List<BoardRow>();
        var from = 1;
        foreach (var prize in prizes)
        {
            rows.Add(Head(from, prize.topNumber, prize.rewards));
            rows.AddRange(ladder.Where(person => person.position >= from && person.position <= prize.topNumber)
                .Select(person => Show(person.position, person.userId, person.name,
                    new(person.avatarIndex, person.avatarBorderIndex, 0, isComputer: false) { isPremium = person.premiumFlag }, person.progress)));
            from = prize.topNumber + 1;
        }
        return [.. rows];
    }

    public static BoardRow[] Of(DailyTournamentTO.StepTO[] steps) => [.. steps.Select(step => step.score is { } score
        ? Show(score.place, score.userId, score.name,
            new(score.avatarIndex, score.avatarBorderIndex, 0, isComputer: false) { isPremium = score.premiumFlag }, score.rating)
        : (BoardRow)Head(step.reward!.from, step.reward.to, step.reward.rewards))];

    private static BoardHeading Head(int from, int to, CargoTO[]? rewards)
        => new(from == to ? "Board|Place" : "Board|Places", from, to) { rewards = rewards ?? [] };

    private static BoardPerson Show(int place, long userId, string? name, FighterLook look, int points)
        => new(place, userId, name ?? "", look, points) { sign = userId < 0 ? "icon/clockwork" : default };
}
