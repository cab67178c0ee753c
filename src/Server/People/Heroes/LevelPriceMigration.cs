using VL2.Database;

namespace Server.People;

/// <summary>
/// Raises the copies and souls that a player gathered when levels were cheaper, so that they are enough for as many levels as before. In earlier
/// versions, levels of cards cost fewer copies, and late levels of heroes fewer souls.
/// </summary>
internal static class LevelPriceMigration
{
    /// <summary>How many copies it took to leave level 1, 2, 3 and so on.</summary>
    private static readonly Dictionary<CardRarity, int[]> copies = new()
    {
        [CardRarity.Bronze] = [4, 12, 40, 200], [CardRarity.Silver] = [3, 8, 25, 150], [CardRarity.Gold] = [2, 6, 20, 100],
    };
    private static readonly int[] souls = [3, 5, 8, .. Enumerable.Repeat(10, 6), .. Enumerable.Repeat(15, 10), .. Enumerable.Repeat(20, 10)];

    public static void MigrateLevelPrices(this CallContext context)
    {
        var (person, economy) = (context.person, context.economy);
        if (person.hasDearerLevels) return;
        (person.hasDearerLevels, person.hasChanged) = (true, true);
        foreach (var hero in person.heroes)
            hero.souls = Raise(hero.souls, souls.Skip(hero.level - 1), economy.heroes.levels.Skip(hero.level - 1).Select(level => level.souls));
        foreach (var card in person.cards)
            if (Array.Find(economy.cards.all, row => row.clientId == card.clientId) is { } row)
                card.copies = Raise(card.copies, copies[row.rarity].Skip(card.level - 1), card.GetLevels(economy).Select(level => level.copies));
    }

    private static int Raise(int count, IEnumerable<int> before, IEnumerable<int> now)
    {
        var raised = 0;
        foreach (var (old, price) in before.Zip(now, (old, price) => (old, Math.Max(old, price)))) // levels that are cheaper now take nothing away
        {
            if (count < old) return raised + (int)((long)count * price / old);
            (count, raised) = (count - old, raised + price);
        }
        return raised + count;
    }
}
