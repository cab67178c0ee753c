using VL2.Database.Managers;
using VL2.Profiles;
using VL2.ServerApi;
using static VL2.ServerApi.ProfileResponseTO;

namespace Game.Tests.Profiles;

public sealed class ProfileHeroTests
{
    private readonly LocalProfile profile = new();

    public ProfileHeroTests()
    {
        DatabaseManager.LoadIfNeeded();
        ServerTables.instance.heroes.data = new()
        {
            heroes =
            [
                new()
                {
                    clientId = 1,
                    upgrades =
                    [
                        new() { level = 1, requiredRank = 1, upgradeCosts = [Souls(10), new() { currency = Coins(60) }] },
                        new() { level = 2, requiredRank = 2, upgradeCosts = [Souls(15)], modifier = 9 },
                        new() { level = 3 },
                    ],
                },
            ],
        };

        static CostTO Souls(int count) => new() { souls = new() { heroId = 1, count = count } };
    }

    private static CurrencyTO Coins(int count) => new() { clientId = 1, count = count };

    [Theory]
    [InlineData(1, 1, 10, 60, true)]
    [InlineData(1, 1, 9, 60, false)]
    [InlineData(1, 1, 10, 59, false)]
    [InlineData(2, 2, 15, 0, true)]
    [InlineData(2, 1, 15, 0, false)] // the rank is needed whatever the price is
    [InlineData(3, 3, 99, 99, false)] // the last level
    [InlineData(0, 1, 10, 0, true)] // joins for souls only
    [InlineData(0, 1, 9, 0, false)]
    public void HeroUpgradeRequiresRankSoulsAndGold(int level, int rank, int souls, int gold, bool expected)
    {
        Update(new() { clientId = 1, level = level, rank = rank, souls = souls }, gold);
        Assert.Equal(expected, profile.GetHeroItem(1)!.IsUpgradeAvailable(profile));
    }

    [Theory]
    [InlineData(1, 2, 25, 60, 3)]
    [InlineData(1, 2, 24, 60, 2)] // the souls for level 2 are gone then
    [InlineData(1, 1, 25, 60, 2)] // level 3 needs a higher rank
    [InlineData(1, 2, 25, 59, 1)]
    [InlineData(3, 3, 99, 99, 3)]
    [InlineData(0, 1, 25, 60, 0)] // hasn't joined yet
    public void AffordableLevelCountsAllStepsTogether(int level, int rank, int souls, int gold, int expected)
    {
        Update(new() { clientId = 1, level = level, rank = rank, souls = souls }, gold);
        Assert.Equal(expected, profile.GetHeroItem(1)!.GetAffordableLevel(profile));
    }

    [Fact]
    public void UpgradeModifierIsListedWithRequiredLevel()
    {
        Update(new() { clientId = 1, level = 1 });
        var rule = Assert.Single(profile.GetHeroItem(1)!.sharedModifiers);
        Assert.Equal((9, 2), (rule.clientId, rule.requiredLevel));
    }

    [Fact]
    public void HeroRemembersStateBeforeLastUpdate()
    {
        Update(new() { clientId = 1, level = 1, rank = 2, availableSkinHeroIndexes = [1] });
        var hero = profile.GetHeroItem(1)!;
        Assert.Equal((2, 1), (hero.previous.rank, hero.previous.availableSkinHeroIndexes!.Length));
        Update(new() { clientId = 1, level = 1, rank = 3, availableSkinHeroIndexes = [1, 2] });
        Assert.Equal((2, 3), (hero.previous.rank, hero.rank));
        Assert.Equal([2], hero.availableSkinHeroIndexes.Except(hero.previous.availableSkinHeroIndexes!));
    }

    [Fact]
    public void HeroLeagueIsKeptIfResponseHasNone()
    {
        profile.SetInfo(new() { userId = 7 });
        var league = new ProfileHeroLeague();
        league.SetInfo(profile, new() { participants = [new() { userId = 1, position = 1 }, new() { userId = 7, position = 2 }] });
        league.SetInfo(profile, null);
        Assert.Equal(2, league.myPosition);
    }

    private void Update(HeroClientTO hero, int gold = 0)
        => profile.SetInfo(new() { heroes = [hero], currencies = [Coins(gold)] });
}
