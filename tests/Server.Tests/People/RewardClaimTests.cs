/*
 * Checks that rewards are paid once they are reached and that a repeated claim pays nothing, by
 * sending the game's own calls for a simulated player. The tests reach the needed state by winning
 * matches or by editing the person through Change, then claim with Do or Call and expect refusals
 * with Fail, which returns the error code. Balances and claimed steps are read from the profile,
 * which is fetched again at each access. A repeated claim for a single reward is refused with an
 * error, while the calls that take everything succeed with no drops.
 */
using Server.People;
using VL2.ServerApi;

namespace Server.Tests.People;

public sealed class RewardClaimTests
{
    private readonly PlayerSimulation simulation = new();

    /// <summary>
    /// Each row pairs a call with a request that must be refused at first and succeed after seven
    /// wins and one more day. A new row has to fit that same course.
    /// </summary>
    public static TheoryData<Call, ModelTO> claims => new()
    {
        { Calls.Leagues.Take, new TrophyRoadClaimRewardRequestTO { seasonId = 3, rewardId = 1 } },
        { Calls.Leagues.TakeForHero, new HeroTrophyRoadClaimRewardRequestTO { heroId = 1, rank = 1, stepIndex = [0] } },
        { Calls.Events.TakeStep, new TakeChallengeStepCargoTO { challengeId = 3, stepIndex = [0] } },
        { Calls.Rewards.TakeDailyBonus, new ModelTO() },
    };

    [Theory]
    [MemberData(nameof(claims))]
    public void ReachedRewardCanBeClaimedOnce(Call call, ModelTO request)
    {
        simulation.Change(person => person.welcomeTaken.Add(0));
        simulation.Change(person => person.activeDays = 1);
        Assert.Equal(ErrorCode.NOT_AVAILABLE, simulation.player.Fail(call, request));

        simulation.Win(7);
        simulation.PassDays(1);
        // The rewards differ in currency, so gold and gems are added up, and one comparison serves
        // all rows.
        var before = simulation[Currency.Gold] + simulation[Currency.Gems];
        simulation.player.Do(call, request);
        var after = simulation[Currency.Gold] + simulation[Currency.Gems];
        Assert.True(after > before);
        // The calls refuse a repetition with different codes, and either is accepted here. The
        // unchanged balance below is what proves that nothing was paid twice.
        Assert.Contains(simulation.player.Fail(call, request), new[] { ErrorCode.ALREADY_HAVE, ErrorCode.NOT_AVAILABLE });
        Assert.Equal(after, simulation[Currency.Gold] + simulation[Currency.Gems]);
    }

    [Fact]
    public void AnArticleBringsItsRewardOnce()
    {
        var place = new ChallengesTO.RewardPlacementRequestTO { placementName = $"{GiftOccasions.Article}1" };
        var gold = simulation[Currency.Gold];
        simulation.player.Do(Calls.Rewards.TakePlacement, place);
        Assert.True(simulation[Currency.Gold] > gold);
        Assert.Equal(ErrorCode.ALREADY_HAVE, simulation.player.Fail(Calls.Rewards.TakePlacement, place));
        // An article number that doesn't exist, a prefix without a number and an unknown name must
        // all be refused in the same way.
        foreach (var nowhere in new[] { $"{GiftOccasions.Article}9999", GiftOccasions.Article, "elsewhere" })
            Assert.Equal(ErrorCode.NOT_FOUND,
                simulation.player.Fail(Calls.Rewards.TakePlacement, new ChallengesTO.RewardPlacementRequestTO { placementName = nowhere }));
    }

    /// <summary>Types of battles that aren't open yet can't be viewed.</summary>
    [Fact]
    public void FirstViewOfAMatchTypeGivesPassPointsOnce()
    {
        var (duel, closed) = (Take(2), Take(4));
        // Raises the number of matches that this feature needs far above what the test plays, so
        // that the mode of the closed request stays hidden after the season has opened.
        simulation.economy.start.Find(FeatureId.KingOfTheHill)!.matches = 100;
        Assert.Equal(ErrorCode.NOT_AVAILABLE, simulation.player.Fail(Calls.Rewards.TakePlacement, duel)); // there is no season yet
        simulation.Win(simulation.economy.start.Find(FeatureId.Season)!.matches);
        Assert.Equal((true, false), (IsShown(duel), IsShown(closed)));
        // The person is at hand only inside the callback of Change, so the points are carried out
        // in a local variable and compared in a second callback.
        var points = 0;
        simulation.Change(person => points = person.season.passPoints);
        simulation.player.Do(Calls.Rewards.TakePlacement, duel);
        simulation.Change(person => Assert.Equal(points + 5, person.season.passPoints));
        Assert.False(IsShown(duel));
        Assert.Equal(ErrorCode.ALREADY_HAVE, simulation.player.Fail(Calls.Rewards.TakePlacement, duel));
        Assert.Equal(ErrorCode.NOT_FOUND, simulation.player.Fail(Calls.Rewards.TakePlacement, Take(99)));

        static ChallengesTO.RewardPlacementRequestTO Take(int mode) => new() { placementName = $"{GiftOccasions.Mode}{mode}" };
        bool IsShown(ChallengesTO.RewardPlacementRequestTO place)
            => Array.Exists(simulation.profile.availablePlacement!, free => free.name == place.placementName);
    }

    [Fact]
    public void SeveralStepsAreTakenTogetherOrNotAtAll()
    {
        simulation.Win(7);
        var gold = simulation[Currency.Gold];
        // Seven wins reach step 0 but not step 1. The whole request is refused, and the gold for
        // step 0 isn't paid either.
        var request = new TakeChallengeStepCargoTO { challengeId = 3, stepIndex = [0, 1] };
        Assert.Equal(ErrorCode.NOT_AVAILABLE, simulation.player.Fail(Calls.Events.TakeStep, request));
        Assert.Equal(gold, simulation[Currency.Gold]);
    }

    /// <summary>The best rating counts, since a defeat takes nothing away.</summary>
    [Fact]
    public void OneCallClaimsAllRewardsOfBothRoads()
    {
        simulation.Win(9);
        while (simulation.profile.eloRating >= 100) simulation.Play(won: false);
        var (season, gold) = (simulation.profile.season!, simulation[Currency.Gold]);
        Assert.Equal(108, season.bestRating);
        Assert.Empty(season.roadTaken!.Concat(season.freeTaken!));

        var drop = Assert.Single(simulation.player.Call(Calls.Leagues.TakeAll).drops!);
        season = simulation.profile.season!;
        // The best rating of 108 reaches four steps of the rating road, and the matches have also
        // reached the first free level of the pass. One call takes both, in a single drop.
        Assert.Equal([0, 1, 2, 3], season.roadTaken!);
        Assert.Equal([0], season.freeTaken!);
        Assert.Equal(gold + PlayerSimulation.Count(drop, Currency.Gold), simulation[Currency.Gold]);
        Assert.Empty(simulation.player.Call(Calls.Leagues.TakeAll).drops!);
    }

    [Fact]
    public void ClaimingAllIncludesTheDailyFreePassPoints()
    {
        var step = simulation.economy.seasonPass.levelPoints;
        // One point is missing for the first level, so level 0 can be claimed only if the call
        // adds the free points before it looks for reached levels. The refusal at the end shows
        // that the day's free use is spent.
        simulation.Change(person => person.season.passPoints = step - 1);
        Assert.Single(simulation.player.Call(Calls.Leagues.TakeAll).drops!);
        Assert.Equal([0], simulation.profile.season!.freeTaken!);
        Assert.Equal(ErrorCode.NOT_AVAILABLE, simulation.player.Fail(Calls.Rewards.TakeFreeUse, new AdVideoTO { srcId = (int)FreeUse.PassPoints }));
    }

    [Fact]
    public void OwnedRoadBorderIsReplacedInTheNextSeason()
    {
        var road = simulation.economy.ratings.road;
        // Finds the first step that has a different reward for later seasons. The step is looked
        // up in the economy, so the test doesn't depend on its position.
        var step = Array.FindIndex(road, step => step.again.Any());
        simulation.Change(person => person.season.bestRating = road[step].rating);
        Assert.NotNull(Take().border);
        // The simulation starts on the day a season begins, and 28 days later the next one runs.
        // The rating is set again so that the step is reached in that season too.
        simulation.PassDays(28);
        simulation.Change(person => person.season.bestRating = road[step].rating);
        Assert.Equal(Cargoes.Of(road[step].again)[0].soul!.count, Take().soul!.count);

        // The season is read from the server at each claim, so the second claim names the new one.
        // Reward ids count from 1, while the index of the step counts from 0.
        CargoTO Take()
            => simulation.player.Call(Calls.Leagues.Take,
                new TrophyRoadClaimRewardRequestTO { seasonId = simulation.player.server.season, rewardId = step + 1 }).drops![0].slots![0];
    }

    [Fact]
    public void OneCallClaimsAllRewardsOfHeroRoads()
    {
        // Only the first hero gets a pass, and both have points, so the test can tell a claim for
        // one hero from a claim for all.
        simulation.Change(person => (person.heroes[0].roadPoints, person.heroes[0].passes, person.heroes[1].roadPoints) = (300, [1], 50));
        var gold = simulation[Currency.Gold];
        var drop = Assert.Single(simulation.player.Call(Calls.Leagues.TakeAllOfHeroes, new IdTO { id = 1 }).drops!);
        Assert.Equal(gold + PlayerSimulation.Count(drop, Currency.Gold), simulation[Currency.Gold]);
        // With id 1 the call takes five road and four pass rewards of the first hero and leaves
        // the second untouched. The call without an id then finds only the second hero's 30 gold.
        simulation.Change(person =>
            Assert.Equal((5, 4, 0), (person.heroes[0].roadTaken.Count, person.heroes[0].passTaken.Count, person.heroes[1].roadTaken.Count)));

        Assert.Equal(30, PlayerSimulation.Count(Assert.Single(simulation.player.Call(Calls.Leagues.TakeAllOfHeroes).drops!), Currency.Gold));
        Assert.Empty(simulation.player.Call(Calls.Leagues.TakeAllOfHeroes).drops!);
    }

    /// <summary>Newcomers get the season's rewards only when they can see its roads.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void OpeningAllChestsAlsoClaimsRoadRewards(bool knowsSeason)
    {
        // The two rows lie on either side of the limit: one win short of the season's opening, and
        // exactly at it.
        simulation.Win(simulation.economy.start.Find(FeatureId.Season)!.matches - (knowsSeason ? 0 : 1));
        simulation.Change(person => person.heroes[0].roadPoints = 50);
        simulation.player.Call(Calls.Rewards.OpenAllCargoes);
        var profile = simulation.profile;
        Assert.Empty(profile.cargoes!);
        Assert.Equal(knowsSeason, profile.season!.roadTaken!.Length > 0);
        // The hero's road rewards are claimed in both cases, since they don't depend on whether
        // the season is open.
        simulation.Change(person => Assert.NotEmpty(person.heroes[0].roadTaken));
        Assert.Empty(simulation.player.Call(Calls.Rewards.OpenAllCargoes).drops!);
    }

    [Fact]
    public void PassRewardsNeedThePass()
    {
        simulation.Win(7);
        var request = new TakeChallengeStepCargoTO { challengeId = 3, stepIndex = [0], pass = true };
        // The seven wins have reached step 0, so it is the missing pass that blocks this claim.
        // The same request succeeds after the purchase.
        Assert.Equal(ErrorCode.NOT_AVAILABLE, simulation.player.Fail(Calls.Events.TakeStep, request));
        // This is exactly the price of the pass, so the balance must be 0 afterwards.
        simulation.Change(person => person.balance[Currency.Gems] = 120);
        var pass = simulation.GetProducts(MarketSection.Passes)[0];
        simulation.player.Call(Calls.Shop.BuyForEvent, new BuyFairChallengeTO { id = pass.id, challengeId = 3 });
        Assert.Equal(0, simulation[Currency.Gems]);
        Assert.Equal(80, PlayerSimulation.Count(simulation.player.Call(Calls.Events.TakeStep, request).drops![0], Currency.Gold));
    }

    /// <summary>The player is two bonuses past the last level, and only then buys the pass.</summary>
    [Fact]
    public void EachBonusAfterTheLastLevelHasAPassReward()
    {
        simulation.Win(7);
        var pass = simulation.economy.seasonPass;
        // Fills every level and then two whole bonuses, so each row of rewards holds exactly two
        // bonus claims and a third must fail.
        simulation.Change(person => person.season.passPoints = pass.levels.Length * pass.levelPoints + 2 * pass.bonusPoints);
        var (bonus, withPass) = (Claim(false), Claim(true));
        // The same request is sent twice: each time it takes the next bonus that is still
        // unclaimed, for 100 gold.
        for (var i = 0; i < 2; i++)
            Assert.Equal(100, PlayerSimulation.Count(simulation.player.Call(Calls.Events.TakeStep, bonus).drops![0], Currency.Gold));
        Assert.Equal([ErrorCode.NOT_AVAILABLE, ErrorCode.NOT_AVAILABLE], [Refuse(bonus), Refuse(withPass)]);

        // The pass also covers bonuses reached before it was bought, so both can now be claimed
        // again on its side, for 3 gems each.
        simulation.Change(person => person.season.hasPass = true);
        for (var i = 0; i < 2; i++)
            Assert.Equal(3, PlayerSimulation.Count(simulation.player.Call(Calls.Events.TakeStep, withPass).drops![0], Currency.Gems));
        Assert.Equal(ErrorCode.NOT_AVAILABLE, Refuse(withPass));

        // The index just past the last level stands for the bonuses. With levels 0 to n - 1, that
        // is n.
        TakeChallengeStepCargoTO Claim(bool pass)
            => new() { challengeId = 3, stepIndex = [simulation.economy.seasonPass.levels.Length], pass = pass };
        ErrorCode Refuse(TakeChallengeStepCargoTO claim) => simulation.player.Fail(Calls.Events.TakeStep, claim);
    }

    /// <summary>An owner can give away more points than anyone wins. Every claimed bonus is stored, and is part of each profile.</summary>
    [Fact]
    public void NumberOfPassBonusesIsLimited()
    {
        simulation.Win(7);
        simulation.Change(person => person.season.passPoints = 1_000_000_000);
        simulation.player.Call(Calls.Leagues.TakeAll);
        // The points would pay for far more bonuses, but the claimed entries, levels included,
        // must stop at little more than 1000.
        simulation.Change(person => Assert.InRange(person.season.freeTaken.Count, 1000, 1100));
    }
}
