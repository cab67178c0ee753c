/*
 * Builds the chest list that clients receive, with one entry for each pair of chest and league.
 * Get reads the server's economy and crosses its chests with the leagues, and Of turns each pair
 * into an entry. Amounts that don't vary go through Always, shards are split by rarity in
 * CountShards, and GetNewCards adds the pool of cards. Nothing is stored or changed, so each call
 * works from the economy as it is.
 */
using Server.Economy;
using Server.People;
using VL2.Database;
using VL2.ServerApi;
using static VL2.ServerApi.ChestsConfigTO;
using static VL2.ServerApi.ChestsConfigTO.ChestConfigTO;

namespace Server.Endpoints;

/// <summary>What each chest can contain in each league, without the bonuses of players.</summary>
public static class ChestTable
{
    /// <summary>Stands for no league. Chests then contain the same as in the lowest league.</summary>
    private const int NoLeague = -1;

    /// <summary>
    /// The entries come chest by chest, with the leagues in rising order inside each. With 3
    /// leagues the range starts at -1 and has 4 numbers, -1 to 2, so a chest gets one entry more
    /// than there are leagues.
    /// </summary>
    public static ChestsConfigTO Get(GameServer server)
    {
        var economy = server.economy;
        var leagues = Enumerable.Range(NoLeague, economy.ratings.leagues.Length - NoLeague);
        return new ChestsConfigTO
        {
            chestConfigs = [.. economy.chests.all.SelectMany(_ => leagues, (chest, league) => Of(economy, chest, league))],
            newcomerCopies = economy.chests.newcomers.copies,
            newcomerVictories = economy.chests.newcomers.victories,
        };
    }

    /// <summary>
    /// The entry keeps the league as it was passed, even -1, while lookups in the economy use at
    /// least 0. Only gold has a real range; the other amounts have equal bounds. Content of a type
    /// without a field of its own lands in others, so a type that gets its own field must also be
    /// added to that exclusion list, or it would be shown twice.
    /// </summary>
    private static ChestConfigTO Of(EconomyData economy, Chests.Chest chest, int league)
    {
        // No league, -1, becomes 0 here and so gets the gold of the lowest league. All souls of a
        // chest count as one kind: 5 souls give 1 kind, 0 souls give 0.
        var (min, max) = economy.chests.GetGold(chest, Math.Max(0, league));
        var content = chest.content;
        var souls = content.CountOf<Souls>();
        var soulKinds = Math.Min(1, souls);
        return new ChestConfigTO
        {
            id = (int)chest.kind,
            clientId = (int)chest.kind,
            league = league,
            description = "",
            gold = Always(min, max),
            gems = Always(content.CountOf<Gems>(), content.CountOf<Gems>()),
            runes = Always(content.CountOf<Runes>(), content.CountOf<Runes>()),
            spareParts = Always(content.CountOf<SpareParts>(), content.CountOf<SpareParts>()),
            glyphs = Always(content.CountOf<Glyphs>(), content.CountOf<Glyphs>()),
            shards = Array.ConvertAll(Enum.GetValues<HeroInventoryItemRarity>(), rarity => CountShards(content, rarity)),
            souls = new ChestSoulsConfig { min = souls, max = souls, kindsMin = soulKinds, kindsMax = soulKinds },
            inventory = content.CountOf<GearPieces>() > 0 ? new() : null,
            others = Cargoes.Of([.. content.Where(item
                => item is not (Gold or Gems or Runes or SpareParts or Glyphs or Shards or Souls or GearPieces))]),
            cards = new ChestCardsConfig
            {
                min = chest.copies,
                max = chest.copies,
                kindsMin = chest.cards,
                kindsMax = chest.cards,
                newCards = GetNewCards(economy, chest, Math.Max(0, league)),
            },
        };
    }

    private static ChestResourceConfig CountShards(IEnumerable<Belonging> content, HeroInventoryItemRarity rarity)
    {
        // Several entries of the same rarity are added up. A rarity that the chest lacks gives 0
        // to 0, so the array still has a place for it.
        var count = content.OfType<Shards>().Where(shards => shards.id == (int)rarity).Sum(shards => shards.count);
        return Always(count, count);
    }

    /// <summary>The cards of which a chest can bring one that the player doesn't have yet. All have the same chance.</summary>
    private static ChestNewCardsPoolConfig GetNewCards(EconomyData economy, Chests.Chest chest, int league)
    {
        // The whole percentages must add up to 100, so the remainder goes to the first cards, one
        // each: 3 cards get 34, 33 and 33. Beyond 100 cards, the later ones get 0.
        int[] cards = [.. economy.cards.GetFromChests(league).Select(card => card.clientId)];
        if (cards.Length == 0 || chest.newCardPercent == 0) return EmptyRecordFactory.Of<ChestNewCardsPoolConfig>();
        return new ChestNewCardsPoolConfig
        {
            maxTotal = 1,
            firstCardChance = chest.newCardPercent,
            pool = [new() { skills = cards, chances = [.. cards.Select((_, index) => 100 / cards.Length + (index < 100 % cards.Length ? 1 : 0))] }],
        };
    }

    private static ChestResourceConfig Always(int min, int max) => new() { chance = 100, min = min, max = max };
}
