using Server.Economy;
using VL2.Database;
using VL2.Database.Managers;

namespace Tools.Economy;

/// <summary>What a clever trader can make of things, by the best prices that there are.</summary>
internal sealed class Exchange
{
    private readonly EconomyData economy;

    /// <summary>The highest factor that a player can learn for all gold in chests, and that to which leagues and premium bring most of it.</summary>
    private readonly float learned, chestGold;

    public Exchange(EconomyData economy)
    {
        DatabaseManager.LoadIfNeeded();
        this.economy = economy;
        learned = DatabaseManager.GetFilteredFirst<PassiveSkillInfo>(info => info.skill == PassiveSkill.Chest_Gold)?.GetFactor(int.MaxValue) ?? 1;
        chestGold = (1 + (economy.ratings.leagues.Length - 1) * economy.chests.leagueGoldPercent / 100f) * learned * economy.shop.premium.chestGoldFactor;
        goldForGem = economy.shop.packs.Where(pack => pack.price.gold > 0).Min(pack => (float)pack.price.gold / pack.rewards.Sum(reward => reward.gems));
    }

    /// <summary>The least gold that buys a gem.</summary>
    public float goldForGem { get; }

    public float InGems(Price price) => price.gems + price.gold / goldForGem;

    /// <summary>What can be spent anywhere. Copies and souls count as what they become when nobody can use them.</summary>
    public float InGems(Reward planned)
    {
        var reward = economy.worth.Today(planned);
        var gold = reward.gold + reward.copies * economy.worth.copy + reward.souls * economy.worth.soul + reward.emotions * economy.worth.emotion + reward.runes * economy.worth.rune;
        return reward.gems + gold / goldForGem + (reward.chest == ChestKind.None ? 0 : InGems(economy.chests.Get(reward.chest)));
    }

    public float InGems(Chests.Chest chest)
        => InGems(chest.content) + ((chest.goldMin + chest.goldMax) / 2f * chestGold + economy.worth.Today(chest.content).gold * (learned - 1)
            + chest.copies * economy.worth.copy) / goldForGem;
}
