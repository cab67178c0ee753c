using Server.Economy;
using Server.People;
using VL2.ServerApi;

namespace Server.Tests.People;

public sealed class SeasonEndTests
{
    private readonly Life life = new();

    /// <summary>Removes events, which end by themselves and also give rewards.</summary>
    public SeasonEndTests()
    {
        life.economy.events = [];
        life.Open(FeatureId.Season, FeatureId.PlayerLevel);
    }

    /// <summary>Two seasons have ended while the player was away, who has played in only one of them.</summary>
    [Fact]
    public void AfterAnAbsenceTheLastPlayedSeasonIsReported()
    {
        life.Win(20);
        var (rating, gold, gems) = (life.profile.eloRating, life[Currency.Gold], life[Currency.Gems]);
        life.PassDays(60);
        var (profile, end) = (life.profile, life.profile.seasonCompletion!);

        // the rating of 240 returns to 50, and every 4 points give one gold
        Assert.Equal((240, 50), (rating, profile.eloRating));
        Assert.Equal((3, 240, 1, 47), (end.season, end.rating, end.leagueId, end.goldForParticipation));
        Assert.Equal(gold + 47 + Count(end.cargoes!, Currency.Gold), life[Currency.Gold]);
        Assert.Equal(gems + Count(end.cargoes!, Currency.Gems), life[Currency.Gems]);
        Assert.Equal(16, Assert.Single(end.cargoes!, cargo => (GiftType)cargo.type == GiftType.Trophy).trophy!.icon);
        Assert.Empty(profile.drops!);
        Assert.Equal((5, 0), (profile.challenges!.items![0].seasonId, profile.challenges.items[0].points));
        Assert.Equal(2, profile.activeDays);
    }

    [Fact]
    public void ItIsToldUntilItWasSeen()
    {
        life.Win(20);
        life.PassDays(28);
        var first = life.profile.seasonCompletion!;
        Assert.Equal(first.cargoes!.Length, life.profile.seasonCompletion!.cargoes!.Length);

        // the player hasn't looked, and the next season ends as well
        life.Win(1);
        var gold = life[Currency.Gold];
        life.PassDays(28);
        var both = life.profile.seasonCompletion!;
        Assert.Equal(4, both.season);
        Assert.Equal(life[Currency.Gold] - gold, Sum(both) - Sum(first));

        Confirm(3);
        Assert.NotNull(life.profile.seasonCompletion);
        Confirm(4);
        Assert.Null(life.profile.seasonCompletion);
    }

    [Fact]
    public void AMatchThatStillRunsCountsForTheNextSeason()
    {
        life.Win(10);
        life.PassDays(27);
        life.now = Calendar.GetBegin(Calendar.GetDay(life.now) + 1) + 60_000;
        life.Play();
        var profile = life.profile;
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
            for (var match = 0; match < matches; match++) life.Play(won: false);
            life.Change(person => person.season.bestRating = rating);
            life.PassDays(28);
            var end = life.profile.seasonCompletion!;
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
    public void ThePlayerHearsThatTheyHadLeftSomething(int rating, bool expected)
    {
        life.Play(won: false);
        life.Change(person => person.season.bestRating = rating);
        life.PassDays(28);
        Assert.Equal(expected, life.profile.seasonCompletion!.hadRest);
    }

    /// <summary>A worse season before or after the best one changes nothing.</summary>
    [Fact]
    public void TrophiesForLeaguesTellOfTheBestSeason()
    {
        foreach (var rating in (int[])[410, 760, 420])
        {
            life.Play(won: false);
            life.Change(person => person.season.bestRating = rating);
            life.PassDays(28);
        }
        Assert.Equal([760, 760], life.profile.things!.things!.Select(thing => JSON.Deserialize<ThingSeasonTO>(thing.data!)!.r));
    }

    /// <summary>The player fights ten matches a day. Each step of both roads gives a unique token, and the player claims only some of them.</summary>
    [Fact]
    public void TwoSeasonsBringAllThatWasReachedOnceAndTellOfAllOfIt()
    {
        var economy = EconomyReader.Load();
        foreach (var step in economy.ratings.road) step.reward = Token();
        foreach (var level in economy.seasonPass.levels) (level.free, level.pass) = (Token(), Token());
        (economy.seasonPass.bonus, economy.seasonPass.passBonus) = (Token(), Token());
        economy.events = [];
        var life = new Life(economy: economy);
        var (gold, tokens, reached) = (life[Currency.Gold], 0, 0);
        for (var season = 0; season < 2; season++)
        {
            if (season == 1) life.Change(person => person.season.hasPass = true);
            for (var day = 1; day <= 28; day++)
            {
                for (var match = 0; match < 10; match++) AddUp(life.Play(won: match % 3 > 0).bonus!);
                if (day % 9 == 0)
                    AddUp(life.player.Call(Calls.Events.TakeAllSteps, new TakeChallengeAllCargoTO { challengeId = ChallengesTO.BattlePass }).drops!);
                if (day == 28) life.Do(context => reached += CountReached(context));
                life.PassDays(1);
                var profile = life.profile;
                AddUp(profile.drops!);
                gold += profile.levelUps!.Sum(level => level.gold);
            }
            var end = life.profile.seasonCompletion!;
            AddUp([new() { slots = end.cargoes }]);
            gold += end.goldForParticipation;
            Confirm(end.season, life);
        }
        Assert.Equal((reached, reached), (tokens, life[Currency.LiveActivityToken]));
        Assert.Equal(gold, life[Currency.Gold]);

        void AddUp(DropItemResponseTO[] drops)
        {
            gold += drops.Sum(drop => Life.Count(drop, Currency.Gold));
            tokens += drops.Sum(drop => Life.Count(drop, Currency.LiveActivityToken));
        }
    }

    private static Reward Token() => [new ActivityTokens { count = 1 }];

    private static int CountReached(CallContext context)
    {
        var (season, pass) = (context.person.season, RewardRoad.OfSeason(context).CountReached());
        return context.economy.ratings.road.Count(step => season.bestRating >= step.rating) + (season.hasPass ? 2 * pass : pass);
    }

    private static int Count(CargoTO[] cargoes, Currency currency) => Life.Count(new() { slots = cargoes }, currency);

    private static int Sum(SeasonCompletionTO end) => end.goldForParticipation + Count(end.cargoes!, Currency.Gold);

    private void Confirm(int season, Life? other = null)
        => (other ?? life).player.Call(Calls.Events.TakeRestOfSeason, new TakeChallengeAllCargoTO { challengeId = season });
}
