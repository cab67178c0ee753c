using VL2.ServerApi;
using static VL2.ServerApi.HeroResponseTO;
using static VL2.ServerApi.HeroResponseTO.Hero;

namespace VL2.Profiles;

/// <summary>A hero as the server describes them: when they join, what their levels take and bring, and what lies on their road.</summary>
public sealed class HeroItem(Hero data)
{
    /// <summary>At which level of the player the hero joins.</summary>
    public int unlockLevel => data.unlockLevel;
    public Hero.HeroTrophyRoad? trophyRoad => data.trophyRoad;
    public int maxLevel => upgrades.Length;

    /// <summary>How far the hero's levels go at this rank.</summary>
    public int GetMaxLevel(int rank) => Array.Find(upgrades, upgrade => upgrade.requiredRank > rank)?.level ?? maxLevel;

    /// <summary>What lets the hero join before the player's level does: gems.</summary>
    public CostTO[] joinCosts => data.joinCosts ?? [];

    private HeroLevelUpgrade[] upgrades => data.upgrades ?? [];

    /// <summary>The way from one level to the next.</summary>
    public HeroLevelUpgrade? GetUpgradeInfo(int level) => Array.Find(upgrades, upgrade => upgrade.level == level);

    public CostTO[] GetCostByLevel(int level) => GetUpgradeInfo(level)?.upgradeCosts ?? [];

    /// <summary>How many souls the next level takes; 0 at the last one.</summary>
    public int GetSoulsByLevel(int level) => Array.Find(GetCostByLevel(int.Max(level, 1)), cost => cost.souls != null)?.souls?.count ?? 0;

    /// <summary>The special rules that the hero's levels bring, also those that aren't reached yet.</summary>
    public ProfileResponseTO.SharedModifierTO[] GetAllSharedModifiers() =>
    [
        .. from upgrade in upgrades
        where upgrade.modifier > 0
        select new ProfileResponseTO.SharedModifierTO { clientId = upgrade.modifier, requiredLevel = upgrade.level },
    ];
}
