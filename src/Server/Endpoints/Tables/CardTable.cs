using VL2.ServerApi;

namespace Server.Endpoints;

/// <summary>What the levels of cards cost, and which cards can be boosters.</summary>
public static class CardTable
{
    public static CraftDataSkillsTO GetLevels(GameServer server) => new()
    {
        items = [.. server.economy.cards.rarities.Select(rarity => new CraftDataSkillsTO.RarityTO
        {
            rarity = (byte)rarity.rarity,
            up = [.. rarity.levels.Select(level => new CraftDataSkillsTO.ItemTO { cards = level.copies, gold = level.gold, runes = level.runes })],
        })],
    };

    public static BoostersDataTO GetBoosters(GameServer server)
    {
        var table = EmptyRecordFactory.Of<BoostersDataTO>();
        table.commonBoosters = server.economy.boosters.cards;
        table.commonBoosterQuantityLimit = server.economy.boosters.most;
        return table;
    }
}
