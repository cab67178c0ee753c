using Server.Economy;
using Server.People;
using VL2.Database;
using VL2.Database.Managers;

namespace Tools.Economy;

/// <summary>Converts resources to gems at the best available prices, to find trades that make a profit.</summary>
internal sealed class GemExchange
{
    private readonly EconomyData economy;

    /// <summary>The largest factors for gold from chests: with passive skills alone, and with leagues and premium as well.</summary>
    private readonly float learned, chestGold;

    public GemExchange(EconomyData economy)
    {
        this.economy = economy;
        learned = DatabaseManager.GetFilteredFirst<PassiveSkillInfo>(info => info.skill == PassiveSkill.Chest_Gold)?.GetFactor(int.MaxValue) ?? 1;
        chestGold = (1 + (economy.ratings.leagues.Length - 1) * economy.chests.leagueGoldPercent / 100f) * learned
            * economy.shop.premium.chestGoldFactor;
        goldForGem = economy.shop.packs.Where(pack => pack.reward.CountOf<Gems>() > 0)
            .Min(pack => (float)pack.price.CountOf<Gold>() / pack.reward.CountOf<Gems>());
    }

    /// <summary>The lowest price of a gem, in gold.</summary>
    public float goldForGem { get; }

    public float InGems(Price price) => price.CountOf<Gems>() + price.CountOf<Gold>() / goldForGem;

    /// <summary>
    /// The value of a reward. Things other than gems, gold and chests count as the gold that players get when they have no use for them.
    /// </summary>
    public float InGems(Reward reward) => reward.Sum(belonging => belonging switch
    {
        Gems gems => gems.count,
        Gold gold => gold.count / goldForGem,
        Chest chest => InGems(economy.chests.Get(chest.kind)),
        _ => economy.worth.GetGold(belonging) / goldForGem,
    });

    public float InGems(Chests.Chest chest)
        => InGems(chest.content)
        + ((chest.goldMin + chest.goldMax) / 2f * chestGold + chest.content.CountOf<Gold>() * (learned - 1)
            + economy.worth.GetGold(new Copies { count = chest.copies })) / goldForGem;
}
