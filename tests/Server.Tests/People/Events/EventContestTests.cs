using Server.Economy;
using Server.People;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;
using static VL2.Gameplay.Battle.Results;

namespace Server.Tests.People;

/// <summary>A race and a tournament that begin on the first day of the test and last three days.</summary>
[Trait("Store", "any")]
public sealed class EventContestTests
{
    private const int Number = 900;
    private const long Hour = 60 * 60 * 1000;

    private readonly PlayerSimulation simulation;

    /// <summary>How the last battle has changed the tournament.</summary>
    private TournamentGainTO? gain;

    public EventContestTests()
    {
        var economy = EconomyReader.Load();
        var feature = economy.start.Find(FeatureId.Events)!;
        feature.matches = 0;
        economy.events =
        [
            new Event
            {
                number = Number, name = "Test", weeks = [9], days = 3, matches = new() { win = 10, defeat = 4 },
                race = MakeContest(gems: 100),
                tournament = new()
                {
                    battles = 3, best = 2, win = 100, defeat = 20, fastSeconds = 300, secondsPerPoint = 3, daily = MakeContest(gems: 10),
                },
            },
        ];
        simulation = new PlayerSimulation(economy: economy);
    }

    private ChallengesTO challenges => simulation.profile.challenges!;

    private ChallengesTO.ChallengeTO progress => Array.Find(challenges.items!, item => item.id == Number)!;

    private DailyTournamentTO tournament => simulation.FindEvent(Number)!.dailyTournament!;

    /// <summary>The server's owner can reduce the number of places before a player has claimed their prize.</summary>
    [Fact]
    public void RemovedPlaceGivesThePrizeOfTheLastOne()
    {
        simulation.Win(1);
        simulation.PassDays(4);
        Assert.Single(challenges.raceResults!);
        simulation.Change(person => person.contestEnds[0].place = 4);
        var race = simulation.economy.events[0].race!;
        (race.places, race.prizes) = (1, race.prizes[..1]);
        Assert.Equal(100, PlayerSimulation.Count(Assert.Single(challenges.raceResults!).drops![0], Currency.Gems));
    }

    [Fact]
    public void RaceEndsWhenNoRunningBattleCanStillCount()
    {
        simulation.Win(3);
        var ladder = progress.challengeRace!.ladder!;
        Assert.Equal((simulation.player.id, 30, 4), (ladder[0].userId, ladder[0].progress, ladder.Length));

        // a battle that starts before the end, and finishes an hour after it
        simulation.now = Calendar.GetBegin(Calendar.GetDay(simulation.now) + 3) + Hour;
        simulation.Play(seconds: 2 * 3600);
        Assert.Equal(40, progress.challengeRace!.ladder![0].progress);
        Assert.Empty(challenges.raceResults!);
        simulation.now += Hour;
        var end = Assert.Single(challenges.raceResults!);
        Assert.Equal((1, 40), (end.position, end.topPlayers![0].progress));

        // the prize waits until the player returns, long after the event
        simulation.PassDays(20);
        Assert.Single(challenges.raceResults!);
        Assert.Equal(100, PlayerSimulation.Count(Assert.Single(Take()), Currency.Gems));
        Assert.Empty(Take());
        Assert.Empty(challenges.raceResults!);

        DropItemResponseTO[] Take()
            => simulation.player.Call(Calls.Events.TakeRestOfSeason, new TakeChallengeAllCargoTO { challengeId = Number }).drops!;
    }

    [Fact]
    public void OverallTournamentResultComesAfterTheLastDay()
    {
        Fight();
        simulation.PassDays(2);
        Fight();
        simulation.PassDays(2);
        Assert.Equal([1, 3, 0], challenges.raceResults!.Select(end => end.day));
    }

    /// <summary>Computer players in a contest have also fought on each of its days.</summary>
    [Fact]
    public void OverallTournamentScoresAreTheSumOfAllDays()
    {
        simulation.economy.events[0].tournament!.daily.rivals.matches = 6;
        Fight();
        simulation.now = Calendar.GetBegin(Calendar.GetDay(simulation.now) + 1) - Hour;
        var first = FindRivals(tournament.dailyTop);
        Assert.Equal(first, FindRivals(tournament.allTimeTop));
        simulation.PassDays(1);
        Fight();
        Assert.Equal(first.Zip(FindRivals(tournament.dailyTop), (one, next) => one with { rating = one.rating + next.rating }),
            FindRivals(tournament.allTimeTop));

        static (long id, string? name, int avatar, int rating)[] FindRivals(DailyTournamentTO.StepTO[]? steps) =>
        [
            .. steps!.Select(step => step.score).OfType<DailyTournamentTO.UserScoreTO>().Where(score => score.userId < 0)
            .OrderBy(score => score.userId)
                .Select(score => (score.userId, score.name, score.avatarIndex, score.rating)),
        ];
    }

    [Fact]
    public void ContestTableLimitsTheNumberOfRealPlayers()
    {
        PlayerSimulation[] people = [simulation, .. Enumerable.Range(0, 3).Select(_ => new PlayerSimulation(simulation))];
        foreach (var person in people) person.Play(won: false);
        simulation.Play();
        var ladder = progress.challengeRace!.ladder!;
        Assert.Equal((4, 2), (ladder.Length, ladder.Count(other => other.userId > 0)));
    }

    [Fact]
    public void OnlyTheBestBattlesOfADayCount()
    {
        Fight(won: false);
        Fight(seconds: 240);
        var match = Fight(seconds: 330);
        Assert.Null(simulation.Settle(match).tournament); // the same match counts once
        Assert.Equal([20, 120, 100], tournament.scores!);
        Assert.Equal((220, 1), (tournament.myScore!.rating, tournament.myScore.place));
        Assert.Equal((100, 1, 140), (gain!.score, gain.placeBefore, gain.pointsBefore));
        var own = gain.people!.Single(person => person.userId == simulation.player.id);
        Assert.Equal((1, 220), (own.place, own.rating));
        Fight(seconds: 100); // more battles than count
        Assert.Equal(220, tournament.myScore!.rating);
        Assert.Null(gain);

        simulation.PassDays(1);
        Assert.Equal((2, 0, null), (tournament.day, tournament.scores!.Length, tournament.myScore));
        var yesterday = Assert.Single(challenges.raceResults!);
        Assert.Equal((1, 1), (yesterday.day, yesterday.position));
        Fight(seconds: 100, letWin: true); // a victory over an opponent who has left isn't a fast one
        Assert.Equal([100], tournament.scores!);

        // the sum of all days, together with the usual points for each match
        Assert.Equal(320 + 5 * 10 - 6, tournament.allTimeTop!.First(step => step.score?.userId == simulation.player.id).score!.rating);
    }

    /// <summary>Otherwise players could leave one battle after the other until they get a weak opponent.</summary>
    [Fact]
    public void EarlySurrenderUsesUpATournamentBattleWithoutPoints()
    {
        GiveUp();
        Assert.Equal([0], tournament.scores!);
        Assert.Null(tournament.myScore);
        Assert.DoesNotContain(tournament.dailyTop!, step => step.score?.userId == simulation.player.id);
        Assert.Equal(0, progress.points);
        simulation.PassDays(1);
        Fight();
        Assert.Equal((120, 0, 0), (gain!.score, gain.placeBefore, gain.pointsBefore));
        Assert.Equal((0, 1, 120), GiveUp() is var after ? (after.score, after.placeBefore, after.pointsBefore) : default);
        GiveUp();
        Fight(); // more battles than count
        Assert.Equal([120, 0, 0], tournament.scores!);
        Assert.Equal(120, tournament.myScore!.rating);
        simulation.PassDays(1);
        Assert.Equal(2, Assert.Single(challenges.raceResults!).day);

        TournamentGainTO GiveUp()
            => simulation.Play(won: false, BattleType.Challenge, seconds: 5, reason: DefeatStatus.Surrender, conditions: Number).tournament!;
    }

    /// <summary>Otherwise friends could give each other points.</summary>
    [Fact]
    public void VictoryOverAnEarlyLeaverDoesNotCountInTheTournament()
    {
        simulation.Settle(new()
        {
            matchId = 1, matcher = (int)BattleType.Challenge, conditions = Number, startBattleTime = simulation.now - 3000,
            endBattleTime = simulation.now,
            players = [new() { userInfo = new() { userId = simulation.player.id }, heroClientId = 1, win = true },
                new() { userInfo = new() { userId = 7 }, heroClientId = 2, status = (int)DefeatStatus.Surrender }],
        });
        Assert.Empty(tournament.scores!);
        Assert.Null(tournament.myScore);
    }

    private static Contest MakeContest(int gems) => new()
    {
        places = 4, people = 2, rivals = new() { matches = 0, winPercent = 50 },
        prizes = [new() { place = 1, reward = [new Gems { count = gems }] }, new() { place = 4, reward = [new Gold { count = 1 }] }],
    };

    private HistoryListTO.HistoryItem Fight(bool won = true, int seconds = 240, bool letWin = false)
    {
        var match = new HistoryListTO.HistoryItem
        {
            matchId = ++simulation.now, // each match has its own number
            matcher = (int)BattleType.Challenge,
            conditions = Number,
            startBattleTime = simulation.now - seconds * 1000,
            endBattleTime = simulation.now,
            players =
            [
                new() { userInfo = new() { userId = simulation.player.id }, heroClientId = 1, win = won, status = won ? 0 : (int)DefeatStatus.Lose },
                new()
                {
                    userInfo = new() { userId = 7 }, heroClientId = 2, win = !won,
                    status = (int)(letWin ? DefeatStatus.Surrender : won ? DefeatStatus.Lose : 0),
                },
            ],
        };
        gain = simulation.Settle(match).tournament;
        return match;
    }
}
