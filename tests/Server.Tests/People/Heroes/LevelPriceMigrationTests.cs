using VL2.ServerApi;

namespace Server.Tests.People;

/// <summary>Players were saved when levels needed less.</summary>
public sealed class LevelPriceMigrationTests
{
    private readonly PlayerSimulation simulation = new();

    /// <param name="card">A bronze, silver or gold card.</param>
    /// <param name="copies">The number of next levels for which the copies were just enough then.</param>
    [Theory]
    [InlineData(13, 1, 4, 1)]
    [InlineData(13, 2, 12 + 40, 2)]
    [InlineData(13, 4, 200, 1)]
    [InlineData(15, 1, 3 + 8 + 25 + 150, 4)]
    [InlineData(15, 3, 25, 1)]
    [InlineData(27, 2, 6, 1)]
    [InlineData(27, 3, 20 + 100, 2)]
    public void CopiesSavedUnderOldPricesStillBuyTheSameLevels(int card, int level, int copies, int levels)
    {
        foreach (var missing in new[] { 0, 1 })
        {
            simulation.Change(person =>
            {
                person.cards = [new() { clientId = card, level = level, copies = copies - missing }];
                (person.balance[Currency.Gold], person.hasDearerLevels) = (1_000_000, false);
            });
            for (var next = 1; next <= levels - missing; next++)
                simulation.player.Call(Calls.Skills.LevelUp, new CraftSkillTO { skillId = card, level = level + next });
            if (missing > 0) simulation.player.Fail(Calls.Skills.LevelUp, new CraftSkillTO { skillId = card, level = level + levels });
        }
    }

    [Theory]
    [InlineData(1, 3, 1)]
    [InlineData(9, 10 + 15, 2)]
    [InlineData(10, 15, 1)]
    [InlineData(19, 15 + 20 + 20, 3)]
    [InlineData(29, 20, 1)]
    public void SoulsSavedUnderOldPricesStillBuyTheSameLevels(int level, int souls, int levels)
    {
        foreach (var missing in new[] { 0, 1 })
        {
            simulation.Change(person =>
            {
                (person.heroes[0].level, person.heroes[0].souls, person.heroes[0].roadPoints) = (level, souls - missing, 10_000);
                (person.balance[Currency.Gold], person.hasDearerLevels) = (1_000_000, false);
            });
            var hero = new IdTO { id = 1 };
            for (var next = 1; next <= levels - missing; next++) simulation.player.Call(Calls.Heroes.LevelUp, hero);
            if (missing > 0) simulation.player.Fail(Calls.Heroes.LevelUp, hero);
        }
    }

    /// <summary>The compensation is given only once, and new players don't get any.</summary>
    [Fact]
    public void TheCompensationIsGivenOnce()
    {
        simulation.Change(person => (person.heroes[0].level, person.heroes[0].souls, person.hasDearerLevels) = (20, 20, false));
        var souls = new List<int>();
        for (var day = 0; day < 3; day++, simulation.PassDays(1)) simulation.Change(person => souls.Add(person.heroes[0].souls));
        Assert.Equal([simulation.economy.heroes.levels[19].souls], souls.Distinct());
    }
}
