using Server.Economy;
using Server.People;
using VL2.ServerApi;
using VL2.ServerApi.Gifts;
using static VL2.ServerApi.HeroResponseTO.Hero;

namespace Server.Endpoints;

/// <summary>What there is to know of all heroes: when they join, what their levels cost, and what lies on their roads.</summary>
public static class HeroTable
{
    [Endpoint("v/db/heroes")]
    public static HeroResponseTO Get(GameServer server) => new()
    {
        heroes = [.. server.economy.heroes.all.Select(hero => Of(server.economy, hero))],
    };

    /// <summary>The same prices once more, in the short form that some ask for.</summary>
    [Endpoint("v/db/craft")]
    public static CraftDataTO GetPrices(GameServer server) => new()
    {
        heroes = [.. server.economy.heroes.levels.Index().Select(level => new CraftDataTO.ItemTO
        {
            level = level.Index + 1,
            cards = level.Item.souls,
            gold = level.Item.gold,
        })],
    };

    private static HeroResponseTO.Hero Of(EconomyData economy, Heroes.Hero hero) => new()
    {
        clientId = hero.clientId,
        unlocked = hero.unlockLevel <= 1,
        unlockLevel = hero.unlockLevel,
        exp = [],
        // The last level costs nothing, since no other follows.
        upgrades =
        [
            .. economy.heroes.levels.Index().Select(level => Of(level.Index + 1, level.Item, hero.clientId)),
            new HeroLevelUpgrade { level = economy.heroes.topLevel, upgradeCosts = [], rewards = [] },
        ],
        trophyRoad = new HeroTrophyRoad { ranks = [.. economy.heroes.road.Select(rank => Of(economy, rank, hero.clientId))] },
    };

    private static HeroLevelUpgrade Of(int number, Heroes.Level level, int hero) => new()
    {
        level = number,
        requiredRank = level.rank,
        upgradeCosts =
        [
            new CostTO { currency = new CurrencyTO(Currency.Gold, level.gold) },
            new CostTO { souls = new Soul { heroId = hero, count = level.souls } },
        ],
        rewards = [],
        skillPoints = level.treePoints,
    };

    private static HeroTrophyRoad.Rank Of(EconomyData economy, Heroes.Rank rank, int hero) => new()
    {
        steps = [.. rank.steps.Select(step => new HeroTrophyRoad.Step
        {
            points = step.points,
            cargoFree = Cargoes.Of(economy, step.free, hero)[0],
            cargoPass = Cargoes.Of(economy, step.pass, hero)[0],
        })],
    };
}
