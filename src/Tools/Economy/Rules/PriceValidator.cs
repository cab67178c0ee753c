using Server.Economy;
using Server.People;

namespace Tools.Economy.Rules;

/// <summary>A dearer pack or chest never gives less, and a higher level or tier costs more.</summary>
internal sealed class PriceValidator : EconomyValidator
{
    protected override void Check()
    {
        CheckPacks(pack => pack.price.CountOf<Gems>(), reward => reward.CountOf<Gold>());
        CheckPacks(pack => pack.price.CountOf<Gold>(), reward => reward.CountOf<Gems>());
        CheckChests([.. economy.chests.all.Where(chest => chest.content.CountOf<GearPieces>() == 0)]);
        CheckLevels();
        foreach (var branch in economy.accountTree.branches) ExpectRise(branch.tiers, CountGold, "A higher tier must cost more");
        var best = economy.shop.packs.Where(pack => pack.reward.CountOf<Gold>() > 0)
            .Min(pack => (float)pack.reward.CountOf<Gold>() / pack.price.CountOf<Gems>());
        var exact = economy.shop.gemsPerGold > 0 ? 1 / economy.shop.goldRates.Min() : 0;
        Expect(exact <= best, economy.shop, "Exact amounts of gold are cheaper than a pack", nameof(Shop.gemsPerGold));
    }

    /// <summary>The cost of a tier, with runes converted to gold, because some tiers need fewer runes and more gold than the previous one.</summary>
    private double CountGold(AccountSkillTree.SkillTreeTier tier) => economy.worth.GetGold(new Runes { count = tier.runes }) + tier.gold;

    private void CheckPacks(Func<Shop.Pack, int> getPrice, Func<Reward, int> getAmount)
        => ExpectRise([.. economy.shop.packs.Where(pack => getPrice(pack) > 0 && getAmount(pack.reward) > 0).OrderBy(getPrice)],
            pack => (double)getAmount(pack.reward) / getPrice(pack),
            "A more expensive pack must give at least as much for each gem or piece of gold", orEqual: true);

    private void CheckChests(Chests.Chest[] chests)
    {
        Func<Chests.Chest, double>[] contents =
        [
            chest => chest.gems, chest => chest.goldMin, chest => chest.goldMax, chest => chest.copies, chest => chest.cards,
            chest => chest.newCardPercent, chest => chest.content.CountOf<Gems>(), chest => chest.content.CountOf<Souls>(),
            chest => chest.content.CountOf<Runes>(),
            chest => chest.content.CountOf<SpareParts>(),
        ];
        foreach (var content in contents) ExpectRise(chests, content, "A more expensive chest must contain at least as much", orEqual: true);
    }

    private void CheckLevels()
    {
        ExpectRise(economy.heroes.levels, level => level.gold, "A higher level must cost more");
        ExpectRise(economy.heroes.levels, level => level.souls, "A higher level must cost more", orEqual: true);
        ExpectRise(economy.heroes.levels, level => level.rank, "A higher level can't need a lower rank", orEqual: true);
        foreach (var rarity in economy.cards.rarities)
        {
            ExpectRise(rarity.levels, level => level.gold, "A higher level must cost more");
            ExpectRise(rarity.levels, level => level.copies, "A higher level must cost more");
            ExpectRise(rarity.levels, level => level.runes, "A more expensive level must give more");
        }
    }
}
