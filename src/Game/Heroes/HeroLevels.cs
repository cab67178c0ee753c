using VL2.Online;
using static VL2.ServerApi.HeroResponseTO;
using static VL2.ServerApi.HeroResponseTO.Hero;

namespace VL2.Heroes;

/// <summary>What the levels of heroes take and bring, by the server's table.</summary>
public static class HeroLevels
{
    /// <summary>Empty for a hero whom the server doesn't know.</summary>
    public static Hero GetItem(int heroId)
        => ServerTables.instance.heroes.data.heroes?.FirstOrDefault(hero => hero.clientId == heroId) ?? new();

    public static int GetMaxLevel(this Hero hero) => hero.upgrades?.Length ?? 0;

    /// <summary>The way from one level to the next.</summary>
    public static HeroLevelUpgrade? GetUpgradeInfo(this Hero hero, int level)
        => hero.upgrades?.FirstOrDefault(upgrade => upgrade.level == level);

    /// <summary>0 at the last level.</summary>
    public static int GetSoulsByLevel(this Hero hero, int level)
        => hero.GetUpgradeInfo(level)?.upgradeCosts?.FirstOrDefault(cost => cost.souls != null)?.souls?.count ?? 0;
}
