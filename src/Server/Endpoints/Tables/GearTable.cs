/*
 * Translates the gear rules of the economy into what clients show. GetRules lists the pieces of
 * gear from the server's records, described by the private Of, together with tables that have an
 * entry per rarity. GetForge computes a table of prices and times for each forge level. Both only
 * read.
 */
using Server.Economy;
using VL2.Database;
using VL2.ServerApi;

namespace Server.Endpoints;

/// <summary>The rules for wearing, merging and taking apart gear, the chances of each rarity, and the rules of the forge.</summary>
public static class GearTable
{
    /// <summary>
    /// The percentages carry no rarity, so their place in the list is all that identifies them, and
    /// they keep the order of gear.rarities. The last rarity has no merge entry, which makes that
    /// order matter here, too.
    /// </summary>
    public static HeroInventoryTO.HeroInventoryDataTO GetRules(GameServer server)
    {
        var gear = server.economy.gear;
        return new HeroInventoryTO.HeroInventoryDataTO
        {
            items = [.. server.records.gear.all.Select(item => Of(gear, item))],
            disassemblePrices = [.. gear.rarities.Select(rarity => new HeroInventoryTO.DisassemblePriceTO
            {
                rarity = rarity.rarity.ToString(),
                price = rarity.spareParts,
            })],
            mergeData = [.. gear.rarities.SkipLast(1).Select(rarity => new HeroInventoryTO.HeroInventoryMergeDataTO
            {
                rarity = (int)rarity.rarity,
                amount = gear.merged,
                price = new CostTO { currency = new CurrencyTO(Currency.Gold, rarity.mergeGold) },
                requiredLevel = rarity.mergeLevel,
            })],
            drawPercents = [.. gear.rarities.Select(rarity => rarity.drawPercent)],
            toolboxPercents = [.. gear.rarities.Select(rarity => rarity.toolboxPercent)],
        };
    }

    /// <summary>
    /// Levels count from 1, and the glyph price grows with them: at 50 glyphs per level, level 3
    /// costs 150. The lists inside a level have one place per entry of forge.gold, whose index is
    /// used as the rarity. The shard price is a square table that asks only for shards of the
    /// rarity itself: with 3 rarities, the row of rarity 1 is 0, forge.shards, 0.
    /// </summary>
    public static ForgeTO GetForge(GameServer server)
    {
        // The rate below is gems per hour, the inverse of the setting: 4 hours per gem give 0.25.
        // Dividing 1f keeps the fraction.
        var forge = server.economy.gear.forge;
        return new ForgeTO
        {
            conversionRateTimeToGems = 1f / server.economy.shop.hoursPerGem,
            chestTaken = (int)forge.chest.takes,
            chestGiven = (int)forge.chest.gives,
            levels = [.. Enumerable.Range(1, forge.levels).Select(level => new ForgeTO.ForgeLevelTO
            {
                id = level,
                maxRarity = (int)forge.GetBest(level),
                upgradeGlyphPrice = level * forge.levelGlyphs,
                creationTimeSeconds = [.. forge.gold.Select(_ => forge.GetSeconds(level))],
                goldPrice = [.. forge.gold.Select((_, rarity) => forge.GetGold(level, (HeroInventoryItemRarity)rarity))],
                shardPrice = [.. forge.gold.Select((_, rarity) => forge.gold.Select((_, shard) => shard == rarity ? forge.shards : 0).ToArray())],
            })],
        };
    }

    /// <summary>Describes a piece of gear, with the level that a hero needs to wear it.</summary>
    private static HeroInventoryTO.HeroInventoryDataTO.Item Of(Gear rules, HeroInventoryItemInfo item)
    {
        var level = rules.GetLevel(item.rarity);
        // Only gear for exactly one hero names that hero and an unlock level. Gear for several
        // heroes, or with an empty list, has 0 in both fields, while equipLevel is set in any
        // case.
        return new()
        {
            clientId = item.clientId,
            heroIds = item.heroClientIds,
            equipLevel = level,
            unlockLevel = item.heroClientIds.Length == 1 ? level : 0,
            unlockHeroId = item.heroClientIds.Length == 1 ? item.heroClientIds[0] : 0,
        };
    }
}
