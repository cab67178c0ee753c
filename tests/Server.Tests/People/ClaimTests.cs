using Server.People;
using VL2.ServerApi;

namespace Server.Tests.People;

public sealed class ClaimTests
{
    private readonly Life life = new();

    public static TheoryData<Call, ModelTO> claims => new()
    {
        { Calls.Leagues.Take, new TrophyRoadClaimRewardRequestTO { seasonId = 3, rewardId = 1 } },
        { Calls.Leagues.TakeForHero, new HeroTrophyRoadClaimRewardRequestTO { heroId = 1, rank = 1, stepIndex = [0] } },
        { Calls.Events.TakeStep, new TakeChallengeStepCargoTO { challengeId = 3, stepIndex = [0] } },
        { Calls.Rewards.TakeDailyBonus, new ModelTO() },
    };

    [Theory]
    [MemberData(nameof(claims))]
    public void GivesOnceWhatWasReached(Call call, ModelTO request)
    {
        life.Change(person => person.welcomeTaken.Add(0));
        life.Change(person => person.activeDays = 1);
        Assert.Equal(ErrorCode.NOT_AVAILABLE, life.player.Fail(call, request));

        life.Win(7);
        life.PassDays(1);
        var before = life[Currency.Gold] + life[Currency.Gems];
        life.player.Do(call, request);
        var after = life[Currency.Gold] + life[Currency.Gems];
        Assert.True(after > before);
        Assert.Contains(life.player.Fail(call, request), new[] { ErrorCode.ALREADY_HAVE, ErrorCode.NOT_AVAILABLE });
        Assert.Equal(after, life[Currency.Gold] + life[Currency.Gems]);
    }

    [Fact]
    public void AnArticleBringsItsRewardOnce()
    {
        var place = new ChallengesTO.RewardPlacementRequestTO { placementName = $"{GiftOccasions.Article}1" };
        var gold = life[Currency.Gold];
        life.player.Do(Calls.Rewards.TakePlacement, place);
        Assert.True(life[Currency.Gold] > gold);
        Assert.Equal(ErrorCode.ALREADY_HAVE, life.player.Fail(Calls.Rewards.TakePlacement, place));
        foreach (var nowhere in new[] { $"{GiftOccasions.Article}9999", GiftOccasions.Article, "elsewhere" })
            Assert.Equal(ErrorCode.NOT_FOUND,
                life.player.Fail(Calls.Rewards.TakePlacement, new ChallengesTO.RewardPlacementRequestTO { placementName = nowhere }));
    }

    /// <summary>Types of battles that aren't open yet can't be viewed.</summary>
    [Fact]
    public void TheFirstLookAtAKindOfBattleBringsPointsOfTheSeasonOnce()
    {
        var (duel, closed) = (Take(2), Take(4));
        life.economy.start.Find(FeatureId.KingOfTheHill)!.matches = 100;
        Assert.Equal(ErrorCode.NOT_AVAILABLE, life.player.Fail(Calls.Rewards.TakePlacement, duel)); // there is no season yet
        life.Win(life.economy.start.Find(FeatureId.Season)!.matches);
        Assert.Equal((true, false), (IsShown(duel), IsShown(closed)));
        var points = 0;
        life.Change(person => points = person.season.passPoints);
        life.player.Do(Calls.Rewards.TakePlacement, duel);
        life.Change(person => Assert.Equal(points + 5, person.season.passPoints));
        Assert.False(IsShown(duel));
        Assert.Equal(ErrorCode.ALREADY_HAVE, life.player.Fail(Calls.Rewards.TakePlacement, duel));
        Assert.Equal(ErrorCode.NOT_FOUND, life.player.Fail(Calls.Rewards.TakePlacement, Take(99)));

        static ChallengesTO.RewardPlacementRequestTO Take(int mode) => new() { placementName = $"{GiftOccasions.Mode}{mode}" };
        bool IsShown(ChallengesTO.RewardPlacementRequestTO place)
            => Array.Exists(life.profile.availablePlacement!, free => free.name == place.placementName);
    }

    [Fact]
    public void SeveralStepsAreTakenTogetherOrNotAtAll()
    {
        life.Win(7);
        var gold = life[Currency.Gold];
        var request = new TakeChallengeStepCargoTO { challengeId = 3, stepIndex = [0, 1] };
        Assert.Equal(ErrorCode.NOT_AVAILABLE, life.player.Fail(Calls.Events.TakeStep, request));
        Assert.Equal(gold, life[Currency.Gold]);
    }

    /// <summary>The best rating counts, since a defeat takes nothing away.</summary>
    [Fact]
    public void OneCallClaimsAllRewardsOfBothRoads()
    {
        life.Win(9);
        while (life.profile.eloRating >= 100) life.Play(won: false);
        var (season, gold) = (life.profile.season!, life[Currency.Gold]);
        Assert.Equal(108, season.bestRating);
        Assert.Empty(season.roadTaken!.Concat(season.freeTaken!));

        var drop = Assert.Single(life.player.Call(Calls.Leagues.TakeAll).drops!);
        season = life.profile.season!;
        Assert.Equal([0, 1, 2, 3], season.roadTaken!);
        Assert.Equal([0], season.freeTaken!);
        Assert.Equal(gold + Life.Count(drop, Currency.Gold), life[Currency.Gold]);
        Assert.Empty(life.player.Call(Calls.Leagues.TakeAll).drops!);
    }

    [Fact]
    public void FreePointsOfTheDayComeWithAllAndCanLeadToAStep()
    {
        var step = life.economy.seasonPass.levelPoints;
        life.Change(person => person.season.passPoints = step - 1);
        Assert.Single(life.player.Call(Calls.Leagues.TakeAll).drops!);
        Assert.Equal([0], life.profile.season!.freeTaken!);
        Assert.Equal(ErrorCode.NOT_AVAILABLE, life.player.Fail(Calls.Rewards.UseFree, new AdVideoTO { srcId = (int)FreeUse.PassPoints }));
    }

    [Fact]
    public void WhoHasABorderFromTheRoadGetsSomethingElseInTheNextSeason()
    {
        var road = life.economy.ratings.road;
        var step = Array.FindIndex(road, step => step.again.Any());
        life.Change(person => person.season.bestRating = road[step].rating);
        Assert.NotNull(Take().border);
        life.PassDays(28);
        life.Change(person => person.season.bestRating = road[step].rating);
        Assert.Equal(Cargoes.Of(road[step].again)[0].soul!.count, Take().soul!.count);

        CargoTO Take()
            => life.player.Call(Calls.Leagues.Take,
                new TrophyRoadClaimRewardRequestTO { seasonId = life.player.server.season, rewardId = step + 1 }).drops![0].slots![0];
    }

    [Fact]
    public void OneCallTakesAllThatWaitsOnTheRoadsOfHeroes()
    {
        life.Change(person => (person.heroes[0].roadPoints, person.heroes[0].passes, person.heroes[1].roadPoints) = (300, [1], 50));
        var gold = life[Currency.Gold];
        var drop = Assert.Single(life.player.Call(Calls.Leagues.TakeAllOfHeroes, new IdTO { id = 1 }).drops!);
        Assert.Equal(gold + Life.Count(drop, Currency.Gold), life[Currency.Gold]);
        life.Change(person =>
            Assert.Equal((5, 4, 0), (person.heroes[0].roadTaken.Count, person.heroes[0].passTaken.Count, person.heroes[1].roadTaken.Count)));

        Assert.Equal(30, Life.Count(Assert.Single(life.player.Call(Calls.Leagues.TakeAllOfHeroes).drops!), Currency.Gold));
        Assert.Empty(life.player.Call(Calls.Leagues.TakeAllOfHeroes).drops!);
    }

    /// <summary>Newcomers get the season's rewards only when they can see its roads.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ChestsAreOpenedTogetherWithWhatWaitsOnRoads(bool knowsSeason)
    {
        life.Win(life.economy.start.Find(FeatureId.Season)!.matches - (knowsSeason ? 0 : 1));
        life.Change(person => person.heroes[0].roadPoints = 50);
        life.player.Call(Calls.Rewards.OpenAllCargoes);
        var profile = life.profile;
        Assert.Empty(profile.cargoes!);
        Assert.Equal(knowsSeason, profile.season!.roadTaken!.Length > 0);
        life.Change(person => Assert.NotEmpty(person.heroes[0].roadTaken));
        Assert.Empty(life.player.Call(Calls.Rewards.OpenAllCargoes).drops!);
    }

    [Fact]
    public void ThePassGivesItsRewardsToThoseWhoHaveIt()
    {
        life.Win(7);
        var request = new TakeChallengeStepCargoTO { challengeId = 3, stepIndex = [0], pass = true };
        Assert.Equal(ErrorCode.NOT_AVAILABLE, life.player.Fail(Calls.Events.TakeStep, request));
        life.Change(person => person.balance[Currency.Gems] = 120);
        var pass = life.GetProducts(MarketSection.Passes)[0];
        life.player.Call(Calls.Shop.BuyForEvent, new BuyFairChallengeTO { id = pass.id, challengeId = 3 });
        Assert.Equal(0, life[Currency.Gems]);
        Assert.Equal(80, Life.Count(life.player.Call(Calls.Events.TakeStep, request).drops![0], Currency.Gold));
    }

    /// <summary>The player is two bonuses past the last level, and only then buys the pass.</summary>
    [Fact]
    public void EachBonusBehindTheLastLevelHasASideForThePass()
    {
        life.Win(7);
        var pass = life.economy.seasonPass;
        life.Change(person => person.season.passPoints = pass.levels.Length * pass.levelPoints + 2 * pass.bonusPoints);
        var (bonus, withPass) = (Claim(false), Claim(true));
        for (var i = 0; i < 2; i++) Assert.Equal(100, Life.Count(life.player.Call(Calls.Events.TakeStep, bonus).drops![0], Currency.Gold));
        Assert.Equal([ErrorCode.NOT_AVAILABLE, ErrorCode.NOT_AVAILABLE], [Refuse(bonus), Refuse(withPass)]);

        life.Change(person => person.season.hasPass = true);
        for (var i = 0; i < 2; i++) Assert.Equal(3, Life.Count(life.player.Call(Calls.Events.TakeStep, withPass).drops![0], Currency.Gems));
        Assert.Equal(ErrorCode.NOT_AVAILABLE, Refuse(withPass));

        TakeChallengeStepCargoTO Claim(bool pass) => new() { challengeId = 3, stepIndex = [life.economy.seasonPass.levels.Length], pass = pass };
        ErrorCode Refuse(TakeChallengeStepCargoTO claim) => life.player.Fail(Calls.Events.TakeStep, claim);
    }

    /// <summary>An owner can give away more points than anyone wins. Every claimed bonus is stored, and is part of each profile.</summary>
    [Fact]
    public void BonusesEndBeforeAProfileBecomesTooLong()
    {
        life.Win(7);
        life.Change(person => person.season.passPoints = 1_000_000_000);
        life.player.Call(Calls.Leagues.TakeAll);
        life.Change(person => Assert.InRange(person.season.freeTaken.Count, 1000, 1100));
    }
}
