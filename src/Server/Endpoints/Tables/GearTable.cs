using Server.Economy;
using VL2.ServerApi;

namespace Server.Endpoints;

/// <summary>The rules by which heroes wear gear, and by which the forge makes it.</summary>
public static class GearTable
{
    public static HeroInventoryTO.HeroInventoryDataTO GetRules(GameServer server)
    {
        var gear = server.economy.gear;
        return new HeroInventoryTO.HeroInventoryDataTO
        {
            items = [],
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
        };
    }

    public static ForgeTO GetForge(GameServer server)
    {
        var forge = server.economy.gear.forge;
        return new ForgeTO
        {
            conversionRateTimeToGems = forge.secondsPerGem,
            levels = [.. Enumerable.Range(1, forge.levels).Select(level => Of(forge, level))],
        };
    }

    private static ForgeTO.ForgeLevelTO Of(Gear.Forge forge, int level) => new()
    {
        id = level,
        maxRarity = level - 1,
        upgradeGlyphPrice = level * forge.levelGlyphs,
        creationTimeSeconds = forge.seconds,
        goldPrice = forge.gold,
        shardPrice = forge.shards,
    };
}
