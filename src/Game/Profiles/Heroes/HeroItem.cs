using VL2.ServerApi;
using static VL2.ServerApi.HeroResponseTO;
using static VL2.ServerApi.HeroResponseTO.Hero;

namespace VL2.Profiles;

/// <summary>The server's data about a hero: when they join, the costs and rewards of their levels, and their reward track.</summary>
public sealed class HeroItem(Hero data)
{
    /// <summary>At which level of the player the hero joins.</summary>
    public int unlockLevel => data.unlockLevel;
    public Hero.HeroTrophyRoad? trophyRoad => data.trophyRoad;
    public int maxLevel => upgrades.Length;

    /// <summary>Returns the highest level that the hero can reach at this rank.</summary>
    public int GetMaxLevel(int rank) => Array.Find(upgrades, upgrade => upgrade.requiredRank > rank)?.level ?? maxLevel;

    /// <summary>The price to unlock the hero before the player reaches <see cref="unlockLevel"/>.</summary>
    public CostTO[] joinCosts => data.joinCosts ?? [];

    private HeroLevelUpgrade[] upgrades => data.upgrades ?? [];

    /// <summary>Returns the costs and rewards of the step from this level to the next one.</summary>
    public HeroLevelUpgrade? GetUpgradeInfo(int level) => Array.Find(upgrades, upgrade => upgrade.level == level);

    public CostTO[] GetCostByLevel(int level) => GetUpgradeInfo(level)?.upgradeCosts ?? [];

    /// <summary>Returns the souls needed for the next level; 0 at the last one.</summary>
    public int GetSoulsByLevel(int level) => Array.Find(GetCostByLevel(int.Max(level, 1)), cost => cost.souls != null)?.souls?.count ?? 0;

    /// <summary>Returns the bonuses that this hero brings to all heroes of the player, each with the level at which this hero unlocks it.</summary>
    public ProfileResponseTO.SharedModifierTO[] GetAllSharedModifiers() =>
    [
        .. from upgrade in upgrades
        where upgrade.modifier > 0
        select new ProfileResponseTO.SharedModifierTO { clientId = upgrade.modifier, requiredLevel = upgrade.level },
    ];
}
