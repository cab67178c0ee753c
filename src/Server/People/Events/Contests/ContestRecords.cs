using Server.Economy;
using Server.Store;
using VL2.ServerApi;
using static VL2.ServerApi.ChallengesTO;
using static VL2.ServerApi.ChallengesTO.ChallengeRaceTO;
using static VL2.ServerApi.DailyTournamentTO;

namespace Server.People;

/// <summary>Describes the contests of events to the client.</summary>
internal static class ContestRecords
{
    public static ChallengeRaceTO OfRace(Turn turn, EventContest race)
        => new() { rewards = ShowPrizes(turn, race), ladder = ShowLadder(turn, race.GetStandings(turn, race.FindPlace(turn.person))) };

    public static DailyTournamentTO Of(Turn turn, EventDays days, Tournament rules)
    {
        var today = new EventContest(days, Math.Min(1 + turn.person.today.number - days.firstDay, days.rules.days));
        var place = today.FindPlace(turn.person);
        var seats = today.GetStandings(turn, place);
        var position = seats.FindPlace(turn.person.id);
        var race = new EventContest(days, day: 0);
        return new()
        {
            dailyTop = ShowSteps(turn, today, seats),
            allTimeTop = race.rules == null ? [] : ShowSteps(turn, race, race.GetStandings(turn, race.FindPlace(turn.person))),
            day = today.day,
            dailyTournamentEndsSec = Calendar.GetSecondsUntil(today.nextDay, turn.now),
            dailyReward = Cargoes.Of(turn, rules.daily.GetPrize(1)),
            myScore = place == null ? null : Show(turn, seats[position - 1], position),
            scores = [.. today.GetScores(turn.person)],
            battles = rules.battles,
            best = rules.best,
        };
    }

    /// <returns>Null if there is no such contest any more.</returns>
    public static ChallengeRaceResult? OfEnd(Turn turn, ContestEnd end) => turn.FindContest(end) is not { rules: { } rules } contest ? null : new()
    {
        challengeId = end.number,
        name = contest.days.rules.name,
        picture = contest.days.rules.picture,
        day = end.seat.day,
        isTournament = contest.days.rules.tournament != null,
        position = end.place,
        drops = [new() { slots = Cargoes.Of(turn, rules.GetPrize(end.place)) }],
        rewards = ShowPrizes(turn, contest),
        topPlayers = ShowLadder(turn, contest.GetStandings(turn, end.seat)),
    };

    private static RaceRewardTO[] ShowPrizes(Turn turn, EventContest contest)
        => [.. contest.rules!.prizes.Select(prize => new RaceRewardTO { rewards = Cargoes.Of(turn, prize.reward), topNumber = prize.place })];

    private static RacePlayerTO[] ShowLadder(Turn turn, Seat[] seats) => [.. seats.Index().Select(seat => new RacePlayerTO
    {
        userId = seat.Item.person,
        name = seat.Item.name,
        premiumFlag = turn.server.faces.HasPremium(seat.Item.person, turn.now),
        avatarIndex = seat.Item.avatar,
        avatarBorderIndex = seat.Item.border,
        leagueIndex = turn.economy.ratings.GetLeague(seat.Item.rating),
        position = seat.Index + 1,
        progress = seat.Item.tokens,
    })];

    private static StepTO[] ShowSteps(Turn turn, EventContest contest, Seat[] seats)
    {
        var steps = new List<StepTO>();
        foreach (var (index, prize) in contest.rules!.prizes.Index())
        {
            var from = contest.rules.GetFirstPlace(index);
            steps.Add(new() { reward = new() { from = from, to = prize.place, rewards = Cargoes.Of(turn, prize.reward) } });
            steps.AddRange(seats.Index().Skip(from - 1).Take(prize.place - from + 1)
                .Select(seat => new StepTO { score = Show(turn, seat.Item, seat.Index + 1) }));
        }
        return [.. steps];
    }

    public static UserScoreTO[] ShowScores(Turn turn, Seat[] seats) => [.. seats.Index().Select(seat => Show(turn, seat.Item, seat.Index + 1))];

    private static UserScoreTO Show(Turn turn, Seat seat, int place) => new()
    {
        premiumFlag = turn.server.faces.HasPremium(seat.person, turn.now),
        userId = seat.person, name = seat.name, place = place, rating = seat.tokens, avatarIndex = seat.avatar, avatarBorderIndex = seat.border,
    };
}
