/*
 * Plays a newcomer's first twelve campaign victories and checks how far the hero, the cards and
 * the gold have come. The constructor does all the playing and stores a State after each victory;
 * the tests compare these snapshots with the numbers of the economy. xUnit creates a new instance
 * for each test, so the evening is played again for each of them.
 */
using Server.Endpoints;
using Server.People;
using VL2.Database;
using VL2.ServerApi;

namespace Server.Tests.People;

/// <summary>
/// A newcomer wins the first twelve maps, every second one at Normal. After each victory they open everything, and improve the hero and the cards.
/// </summary>
public sealed class FirstEveningTests
{
    private readonly PlayerSimulation simulation = new();

    /// <summary>What the player has after each victory.</summary>
    private readonly List<State> evening = [];

    public FirstEveningTests()
    {
        var land = simulation.player.server.records.Get<CampaignMapInfo>().OrderBy(land => land.groupId).First();
        foreach (var (index, map) in land.maps.Take(12).Index())
        {
            // Settle gets the result directly, so no battle is fought here.
            simulation.Do(context => context.Settle(new CampaignBattleResult
            {
                number = index + 1, map = map.mapInfo!.mapId, difficulty = 1 + index % 2, length = 100_000, won = true,
            }));
            // Cargoes and chests are opened before Improve so that their contents can be spent in
            // the same round. The snapshot comes last.
            simulation.player.Call(Calls.Rewards.OpenAllCargoes);
            simulation.player.Call(Calls.Rewards.OpenCampaignChest, new() { seasonId = land.groupId, id = CampaignChestTO.All });
            simulation.Do(Improve);
            simulation.Do(context => evening.Add(State.Of(context)));
        }
    }

    [Fact]
    public void GoldAndSoulsAreUsedUpByNewLevels()
    {
        Assert.InRange(evening[^1].hero, 6, 7);
        // As in Improve, levels[level - 1] holds the price of the next level: for a hero at level
        // 6 that is levels[5].
        Assert.InRange(evening[^1].gold, 0, simulation.economy.heroes.levels[evening[^1].hero - 1].gold);
        Assert.All(evening[5].deck, level => Assert.Equal(2, level));
    }

    [Fact]
    public void EarlyChestsGuaranteeUsefulNewCards()
    {
        var due = simulation.economy.chests.newcomers.newCards;
        Assert.NotEmpty(due);
        // The entry at index i is the number of victories after which i + 1 useful cards must be
        // there. A 3 at index 1 would check evening[2] for at least 2 cards.
        foreach (var (index, victories) in due.Index()) Assert.InRange(evening[victories - 1].usefulCards, index + 1, int.MaxValue);
    }

    private static void Improve(CallContext context)
    {
        var (person, economy) = (context.person, context.economy);
        var (hero, deck) = (person.ChooseHero(0), person.ChooseHero(0).GetCards(context.server.records));
        // Cards have first claim on the gold, before the hero, and gain at most one level per
        // round.
        foreach (var card in person.cards.Where(card => deck.Contains(card.clientId) && !card.NeedsMore(economy)))
            if (card.GetLevels(economy).First().gold <= person.balance[Currency.Gold])
                CardCalls.LevelUp(context, new() { skillId = card.clientId, level = card.level + 1 });
        // The pattern always matches and just names the price, which is read again in each pass
        // because the hero's level has changed.
        while (economy.heroes.levels[hero.level - 1] is var next && next.souls <= hero.souls && next.gold <= person.balance[Currency.Gold])
            HeroCalls.LevelUp(context, new() { id = hero.clientId });
    }

    /// <param name="hero">The level of the hero.</param>
    /// <param name="deck">The levels of the hero's cards.</param>
    /// <param name="usefulCards">How many cards from chests the player has that the hero can use.</param>
    private sealed record State(int hero, int gold, int[] deck, int usefulCards)
    {
        public static State Of(CallContext context)
        {
            var (person, records, hero) = (context.person, context.server.records, context.person.ChooseHero(0));
            return new(hero.level, person.balance[Currency.Gold],
                [.. hero.GetCards(records).Select(id => person.cards.First(card => card.clientId == id).level)],
                context.economy.cards.GetFromChests(0).Count(card => person.cards.Exists(own => own.clientId == card.clientId)
                    && hero.Fits(records, card.clientId)));
        }
    }
}
