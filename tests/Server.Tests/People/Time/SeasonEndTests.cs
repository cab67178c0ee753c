using Server.Economy;
using Server.People;
using VL2.ServerApi;

namespace Server.Tests.People;

public sealed class SeasonEndTests
{
    private readonly PlayerSimulation simulation = new();

    /// <summary>Removes events, which end by themselves and also give rewards.</summary>
    public SeasonEndTests()
    {
        simulation.economy.events = [];
        simulation.Open(FeatureId.Season, FeatureId.PlayerLevel);
    }

    /// <summary>Two seasons have ended while the player was away, who has played in only one of them.</summary>
    [Fact]
    public void AfterAnAbsenceTheLastPlayedSeasonIsReported()
    {
        simulation.Win(20);
        var (rating, gold, gems) = (simulation.profile.eloRating, simulation[Currency.Gold], simulation[Currency.Gems]);
        simulation.PassDays(60);
        var (profile, end) = (simulation.profile, simulation.profile.seasonCompletion!);

        // the rating of 240 returns to 50, and every 4 points give one gold
        Assert.Equal((240, 50), (rating, profile.eloRating));
        Assert.Equal((3, 240, 1, 47), (end.season, end.rating, end.leagueId, end.goldForParticipation));
        Assert.Equal(gold + 47 + Count(end.cargoes!, Currency.Gold), simulation[Currency.Gold]);
        Assert.Equal(gems + Count(end.cargoes!, Currency.Gems), simulation[Currency.Gems]);
        Assert.Equal(16, Assert.Single(end.cargoes!, cargo => (GiftType)cargo.type == GiftType.Trophy).trophy!.icon);
        Assert.Empty(profile.drops!);
        Assert.Equal((5, 0), (profile.challenges!.items![0].seasonId, profile.challenges.items[0].points));
        Assert.Equal(2, profile.activeDays);
    }

    [Fact]
    public void SeasonEndIsReportedUntilItIsConfirmed()
    {
        simulation.Win(20);
        simulation.PassDays(28);
        var first = simulation.profile.seasonCompletion!;
        Assert.Equal(first.cargoes!.Length, simulation.profile.seasonCompletion!.cargoes!.Length);

        // the player hasn't looked, and the next season ends as well
        simulation.Win(1);
        var gold = simulation[Currency.Gold];
        simulation.PassDays(28);
        var both = simulation.profile.seasonCompletion!;
        Assert.Equal(4, both.season);
        Assert.Equal(simulation[Currency.Gold] - gold, Sum(both) - Sum(first));

        Confirm(3);
        Assert.NotNull(simulation.profile.seasonCompletion);
        Confirm(4);
        Assert.Null(simulation.profile.seasonCompletion);
    }

    [Fact]
    public void AMatchThatStillRunsCountsForTheNextSeason()
    {
        simulation.Win(10);
        simulation.PassDays(27);
        simulation.now = Calendar.GetBegin(Calendar.GetDay(simulation.now) + 1) + 60_000;
        simulation.Play();
        var profile = simulation.profile;
        Assert.True(profile.seasonCompletion!.hasMatchMovedOn);
        Assert.Equal((120, 62), (profile.seasonCompletion.rating, profile.eloRating));
        Assert.Equal([10, 1], profile.stat!.seasons!.Select(season => season.total.gameCount));
    }

    /// <summary>Each trophy is given once. Players who have logged in without a match get their unclaimed rewards, but no trophies.</summary>
    [Theory]
    [InlineData(0, 400)]
    [InlineData(1, 400, 16)]
    [InlineData(1, 750, 16, 17)]
    public void LeagueTrophiesNeedAMatchInTheSeason(int matches, int rating, params int[] trophies)
    {
        for (var season = 0; season < 2; season++)
        {
            for (var match = 0; match < matches; match++) simulation.Play(won: false);
            simulation.Change(person => person.season.bestRating = rating);
            simulation.PassDays(28);
            var end = simulation.profile.seasonCompletion!;
            Assert.Equal(season == 0 ? trophies : [],
                end.cargoes!.Where(cargo => (GiftType)cargo.type == GiftType.Trophy).Select(cargo => cargo.trophy!.icon));
            Assert.True(Sum(end) > 0);
            Confirm(end.season);
        }
    }

    /// <summary>Otherwise players would wonder where their unclaimed rewards have gone.</summary>
    [Theory]
    [InlineData(0, false)]
    [InlineData(400, true)]
    public void SeasonEndTellsOfUnclaimedRewards(int rating, bool expected)
    {
        simulation.Play(won: false);
        simulation.Change(person => person.season.bestRating = rating);
        simulation.PassDays(28);
        Assert.Equal(expected, simulation.profile.seasonCompletion!.hadRest);
    }

    /// <summary>A worse season before or after the best one changes nothing.</summary>
    [Fact]
    public void TrophiesForLeaguesTellOfTheBestSeason()
    {
        foreach (var rating in (int[])[410, 760, 420])
        {
            simulation.Play(won: false);
            simulation.Change(person => person.season.bestRating = rating);
            simulation.PassDays(28);
        }
        Assert.Equal([760, 760], simulation.profile.things!.things!.Select(thing => JSON.Deserialize<ThingSeasonTO>(thing.data!)!.r));
    }

    /// <summary>The player fights ten matches a day. Each step of both roads gives a unique token, and the player claims only some of them.</summary>
    [Fact]
    public void EachReachedSeasonRewardIsGivenAndReportedOnce()
    {
        var economy = EconomyReader.Load();
        foreach (var step in economy.ratings.road) step.reward = Token();
        foreach (var level in economy.seasonPass.levels) (level.free, level.pass) = (Token(), Token());
        (economy.seasonPass.bonus, economy.seasonPass.passBonus) = (Token(), Token());
        economy.events = [];
        var simulation = new PlayerSimulation(economy: economy);
        var (gold, tokens, reached) = (simulation[Currency.Gold], 0, 0);
        for (var season = 0; season < 2; season++)
        {
            if (season == 1) simulation.Change(person => person.season.hasPass = true);
            for (var day = 1; day <= 28; day++)
            {
                for (var match = 0; match < 10; match++) AddUp(simulation.Play(won: match % 3 > 0).bonus!);
                if (day % 9 == 0)
                    AddUp(simulation.player.Call(Calls.Events.TakeAllSteps,
                        new TakeChallengeAllCargoTO { challengeId = ChallengesTO.BattlePass }).drops!);
                if (day == 28) simulation.Do(context => reached += CountReached(context));
                simulation.PassDays(1);
                var profile = simulation.profile;
                AddUp(profile.drops!);
                gold += profile.levelUps!.Sum(level => level.gold);
            }
            var end = simulation.profile.seasonCompletion!;
            AddUp([new() { slots = end.cargoes }]);
            gold += end.goldForParticipation;
            Confirm(end.season, simulation);
        }
        Assert.Equal((reached, reached), (tokens, simulation[Currency.LiveActivityToken]));
        Assert.Equal(gold, simulation[Currency.Gold]);

        void AddUp(DropItemResponseTO[] drops)
        {
            gold += drops.Sum(drop => PlayerSimulation.Count(drop, Currency.Gold));
            tokens += drops.Sum(drop => PlayerSimulation.Count(drop, Currency.LiveActivityToken));
        }
    }

    private static Reward Token() => [new ActivityTokens { count = 1 }];

    private static int CountReached(CallContext context)
    {
        var (season, pass) = (context.person.season, RewardRoad.OfSeason(context).CountReached());
        return context.economy.ratings.road.Count(step => season.bestRating >= step.rating) + (season.hasPass ? 2 * pass : pass);
    }

    private static int Count(CargoTO[] cargoes, Currency currency) => PlayerSimulation.Count(new() { slots = cargoes }, currency);

    private static int Sum(SeasonCompletionTO end) => end.goldForParticipation + Count(end.cargoes!, Currency.Gold);

    private void Confirm(int season, PlayerSimulation? other = null)
        => (other ?? simulation).player.Call(Calls.Events.TakeRestOfSeason, new TakeChallengeAllCargoTO { challengeId = season });
}
