using Server.People;
using VL2.ServerApi;

namespace Server.Tests.People;

public sealed class SettlingTests
{
    private readonly Life life = new();

    [Fact]
    public void AWinBringsAllThatTheTablesPromise()
    {
        var (before, gold) = (life.profile, life[Currency.Gold]);
        var spoils = life.Play();
        var after = life.profile;
        var hero = after.heroes![0];
        Assert.Equal((gold + 20, 50, 2, 12, 10, 15), (life[Currency.Gold], after.exp - before.exp, hero.souls, hero.eloRating, hero.trophyRoad!.points,
            after.challenges!.items![0].points));
        Assert.Equal((1, 1, 1), (after.stat!.total!.total.gameCount, after.stat.total.total.victoryCount, hero.stat!.total!.total.playersVictorySeries));
        Assert.Equal(11, after.cargoes![0].chest!.id);
        Assert.Equal((12, 11), (spoils.ratingProgress.totalCups, spoils.chestId));
    }

    [Fact]
    public void ADefeatBringsACopyOfACardFromTheDeckAndTakesNothingFromTheWeak()
    {
        life.Play(won: false);
        var profile = life.profile;
        Assert.Equal((1, 0), (profile.skills!.First(card => card.clientId == profile.heroes![0].skills![0]).cards, profile.heroes![0].eloRating));
        Assert.Empty(profile.cargoes!);
    }

    [Theory]
    [InlineData(MatchKind.Practice, 600, true, 0)]
    [InlineData(MatchKind.Match, 59, false, 0)]
    [InlineData(MatchKind.Match, 60, false, 10)]
    [InlineData(MatchKind.Campaign, 5, true, 10)]
    public void AMatchCountsWhenItIsDecidedOrOldEnough(MatchKind kind, int seconds, bool isDecided, int gold)
    {
        var before = life[Currency.Gold];
        life.Play(won: false, kind, seconds, isDecided);
        Assert.Equal(before + gold, life[Currency.Gold]);
    }

    [Fact]
    public void HeroesJoinWithExperienceAndTheNewsIsToldOnce()
    {
        life.Win(4);
        var profile = life.profile;
        Assert.Equal([1, 2, 3], profile.heroes!.Select(hero => hero.clientId));
        Assert.Equal(3, profile.heroes![2].skills![0]);
        Assert.Equal([3], Assert.Single(profile.drops!).heroes!);
        Assert.Equal((100, 2, 10), Assert.Single(profile.levelUps!) is var level ? (level.gold, level.gems, level.runes) : default);
        Assert.Empty(life.profile.levelUps!);
        Assert.Empty(life.profile.drops!);
    }

    [Fact]
    public void TheLastMatchesAreRemembered()
    {
        life.Win(21);
        var history = life.player.Call<HistoryListTO>("v/history/get", new IdTO { id = life.player.id }).list!;
        Assert.Equal((20, 21), (history.Length, history[0].matchId));
        Assert.True(history[0].players!.First(player => player.userInfo!.userId == life.player.id).win);
    }

    [Fact]
    public async Task AMatchThatIsToldTwiceCountsOnce()
    {
        var gold = life[Currency.Gold];
        for (var i = 0; i < 2; i++)
            await life.player.server.Settle(life.player.id, new MatchReport { match = new() { matchId = 7, kind = MatchKind.Match }, heroId = 1, isDecided = true });
        Assert.Equal(gold + 10, life[Currency.Gold]);
    }

    [Fact]
    public void SoulsNeverLevelUpAHeroByThemselves()
    {
        life.Change(person => person.heroes[0].souls = 9);
        life.Play();
        Assert.Equal((1, 11), (life.profile.heroes![0].level, life.profile.heroes![0].souls));
    }

    [Fact]
    public void WhatNobodyNeedsBecomesGold()
    {
        life.Change(person => person.heroes.ForEach(hero => hero.level = life.economy.heroes.topLevel));
        var gold = life[Currency.Gold];
        life.Play();
        Assert.Equal(gold + 20 + 2 * life.economy.worth.soul, life[Currency.Gold]);
    }
}
