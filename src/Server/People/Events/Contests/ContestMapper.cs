using Server.Economy;
using Server.Store;
using VL2.ServerApi;
using static VL2.ServerApi.ChallengesTO;
using static VL2.ServerApi.ChallengesTO.ChallengeRaceTO;
using static VL2.ServerApi.DailyTournamentTO;

namespace Server.People;

/// <summary>Describes the contests of events to the client.</summary>
internal static class ContestMapper
{
    public static ChallengeRaceTO OfRace(CallContext context, EventContest race)
        => new() { rewards = ShowPrizes(context, race), ladder = ShowLadder(context, race.GetStandings(context, race.FindPlace(context.person))) };

    public static DailyTournamentTO Of(CallContext context, EventOccurrence occurrence, Tournament rules)
    {
        var today = new EventContest(occurrence, Math.Min(1 + context.person.today.number - occurrence.firstDay, occurrence.rules.days));
        var place = today.FindPlace(context.person);
        var seats = today.GetStandings(context, place);
        var position = seats.FindPlace(context.person.id);
        var race = new EventContest(occurrence, day: 0);
        return new()
        {
            dailyTop = ShowSteps(context, today, seats),
            allTimeTop = race.rules == null ? [] : ShowSteps(context, race, race.GetStandings(context, race.FindPlace(context.person))),
            day = today.day,
            dailyTournamentEndsSec = Calendar.GetSecondsUntil(today.nextDay, context.now),
            dailyReward = Cargoes.Of(context, rules.daily.GetPrize(1)),
            myScore = place == null ? null : Show(context, seats[position - 1], position),
            scores = [.. today.GetScores(context.person)],
            battles = rules.battles,
            best = rules.best,
        };
    }

    /// <returns>Null if there is no such contest any more.</returns>
    public static ChallengeRaceResult? OfEnd(CallContext context, ContestResult result)
        => context.FindContest(result) is not { rules: { } rules } contest ? null : new()
        {
            challengeId = result.number,
            name = contest.occurrence.rules.name,
            picture = contest.occurrence.rules.picture,
            day = result.seat.day,
            isTournament = contest.occurrence.rules.tournament != null,
            position = result.place,
            drops = [new() { slots = Cargoes.Of(context, rules.GetPrize(result.place)) }],
            rewards = ShowPrizes(context, contest),
            topPlayers = ShowLadder(context, contest.GetStandings(context, result.seat)),
        };

    private static RaceRewardTO[] ShowPrizes(CallContext context, EventContest contest)
        => [.. contest.rules!.prizes.Select(prize => new RaceRewardTO { rewards = Cargoes.Of(context, prize.reward), topNumber = prize.place })];

    private static RacePlayerTO[] ShowLadder(CallContext context, ContestSeat[] seats) => [.. seats.Index().Select(seat => new RacePlayerTO
    {
        userId = seat.Item.person,
        name = seat.Item.name,
        premiumFlag = context.server.playerSummaries.HasPremium(seat.Item.person, context.now),
        avatarIndex = seat.Item.avatar,
        avatarBorderIndex = seat.Item.border,
        leagueIndex = context.economy.ratings.GetLeague(seat.Item.rating),
        position = seat.Index + 1,
        progress = seat.Item.tokens,
    })];

    private static StepTO[] ShowSteps(CallContext context, EventContest contest, ContestSeat[] seats)
    {
        var steps = new List<StepTO>();
        foreach (var (index, prize) in contest.rules!.prizes.Index())
        {
            var from = contest.rules.GetFirstPlace(index);
            steps.Add(new() { reward = new() { from = from, to = prize.place, rewards = Cargoes.Of(context, prize.reward) } });
            steps.AddRange(seats.Index().Skip(from - 1).Take(prize.place - from + 1)
                .Select(seat => new StepTO { score = Show(context, seat.Item, seat.Index + 1) }));
        }
        return [.. steps];
    }

    public static UserScoreTO[] ShowScores(CallContext context, ContestSeat[] seats)
        => [.. seats.Index().Select(seat => Show(context, seat.Item, seat.Index + 1))];

    private static UserScoreTO Show(CallContext context, ContestSeat seat, int place) => new()
    {
        premiumFlag = context.server.playerSummaries.HasPremium(seat.person, context.now),
        userId = seat.person, name = seat.name, place = place, rating = seat.tokens, avatarIndex = seat.avatar, avatarBorderIndex = seat.border,
    };
}
