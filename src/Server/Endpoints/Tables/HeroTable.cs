/*
 * Describes each hero to clients by combining rules that heroes share with what differs between
 * them. Get sends each hero through the overloads of Of, from the hero down to levels, ranks and
 * the steps of a rank. The hero's id is handed down all the way, because the shared levels and
 * road don't contain it, but souls, passes and rewards need it. GetPrices gives the level costs
 * alone.
 */
using Server.Economy;
using Server.People;
using VL2.ServerApi;
using VL2.ServerApi.Gifts;
using static VL2.ServerApi.HeroResponseTO.Hero;

namespace Server.Endpoints;

/// <summary>The rules for heroes: when they join, what their levels cost, and the rewards on their roads.</summary>
public static class HeroTable
{
    public static HeroResponseTO Get(GameServer server) => new()
    {
        heroes = [.. server.economy.heroes.all.Select(hero => Of(server, server.economy.heroes, hero))],
    };

    /// <summary>The prices of all hero levels, without the other data about heroes.</summary>
    public static CraftDataTO GetPrices(GameServer server) => new()
    {
        heroes = [.. server.economy.heroes.levels.Index().Select(level => new CraftDataTO.ItemTO
        {
            level = level.Index + 1,
            cards = level.Item.souls,
            gold = level.Item.gold,
        })],
    };

    /// <summary>
    /// The unlock level is raised to at least 1, so that a hero with 0 in the rules isn't taken for
    /// one that can only be won: 0 becomes 1, 7 stays 7. An entry of rules.levels holds the cost of
    /// leaving that level, and its index plus 1 is the level's number. The top level is therefore
    /// added by hand, with its bonus but without costs.
    /// </summary>
    private static HeroResponseTO.Hero Of(GameServer server, Heroes rules, Heroes.Hero hero) => new()
    {
        clientId = hero.clientId,
        unlocked = hero.HasJoinedAt(1),
        unlockLevel = hero.onlyInEvents ? 0 : Math.Max(1, hero.unlockLevel), // 0 tells clients that the hero can only be won
        joinCosts = hero.onlyInEvents ? [] : server.economy.shop.store.hero.Show(),
        exp = [],
        // The top level has no costs, since no level follows it.
        upgrades =
        [
            .. rules.levels.Index().Select(level => Of(level.Index + 1, level.Item, hero.clientId, server.GetBonus(hero.clientId, level.Index + 1))),
            new HeroLevelUpgrade
            {
                level = rules.topLevel, upgradeCosts = [], rewards = [], modifier = server.GetBonus(hero.clientId, rules.topLevel),
            },
        ],
        trophyRoad = new HeroTrophyRoad
        {
            ranks = [.. rules.road.Index().Select(rank => Of(server.economy, rank.Item, rank.Index + 1, hero.clientId))],
        },
    };

    /// <summary>
    /// Gold and souls are two separate costs of the same upgrade, and the souls are those of this
    /// hero. The bonus comes from the caller, as the level's rules don't hold it.
    /// </summary>
    private static HeroLevelUpgrade Of(int number, Heroes.Level level, int hero, int bonus) => new()
    {
        level = number,
        requiredRank = level.rank,
        upgradeCosts =
        [
            new CostTO { currency = new CurrencyTO(Currency.Gold, level.gold) },
            new CostTO { souls = new Soul { heroId = hero, count = level.souls } },
        ],
        rewards = Cargoes.Of(level.reward, hero),
        skillPoints = level.treePoints,
        modifier = bonus,
    };

    /// <summary>
    /// Ranks count from 1. The pass id is made from the hero and this number, and the content names
    /// the same pair, so both must be given the same number. The price is the same for all passes.
    /// </summary>
    private static HeroTrophyRoad.Rank Of(EconomyData economy, Heroes.Rank rank, int number, int hero) => new()
    {
        pass = new()
        {
            id = RankPassShelf.GetId(hero, number),
            content = Cargoes.Of([new RankPass { id = hero, rank = number }]),
            price = economy.shop.store.rankPass.Show(),
        },
        steps = [.. rank.steps.Select(step => Of(step, hero))],
    };

    private static HeroTrophyRoad.Step Of(Heroes.Step step, int hero)
        => new() { points = step.points, free = Cargoes.Of(step.free, hero), pass = Cargoes.Of(step.pass, hero) };
}
