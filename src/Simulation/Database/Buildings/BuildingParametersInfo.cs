using KX;
using KX.Content;
using PointType = VL2.Gameplay.Modules.Gameplay.PointInfo.Type;

namespace VL2.Database;

/// <summary>The values of a building at one of its levels, and what it can be turned into.</summary>
public sealed class BuildingParametersInfo : DatabaseItem<BuildingParametersInfo>
{
    public float fowRange;
    public PointType type;
    public int level;

    /// <summary>What an owner can turn the building into.</summary>
    public BuildingParametersInfo[]? upgrades;
    public BuildingParametersInfo? upgrade;
    public BuildingParametersInfo? downgrade;
    public UpgradeItem[]? upgradeItems;

    /// <summary>The number of buildings of this type at which a player can't build another one; below 0 for no limit.</summary>
    public OverridableInt maxCount = -1;

    /// <summary>In units.</summary>
    public OverridableInt cost;
    public float buildingTime;
    public int costGift;
    public SkinsBuildingInfo? skinsInfo;
    public bool playUnitsAnimation;
    public float soulsRadius = 50;
    public Vector2 soulsOffset;
    public Vector2 soulsRadiusScale = new(1, 1);
    public Vector2 shootProjectileOffset;
    public float moraleCatchNeutralPoints = 1;
    public float moraleCatchEnemyPoints = 1;
    public float moraleLostPoints;
    public float moraleUpgradePoints;
    public float shieldCoefficient = 1;

    // The factors for the defence and the damage of an army whose weapons have this forge's level. 1.1 means 10 % more.
    public float shieldGlobalPercent;
    public float damageGlobalPercent;

    /// <summary>Seconds to produce one unit; 0 if the building produces none.</summary>
    public float increaseTime;
    public int maxValue;
    public float firePerSecond;
    public float fireRange;
    public float fireMetersPerSecond = 1;
    public float bulletGravity;
    public PictureId bulletViewSourceResource;
    public SoundId towerFireSFX;
    public SoundId graveyardSFX;

    /// <summary>The next level of the building. Some heroes have their own.</summary>
    public BuildingParametersInfo? GetUpgrade(HeroInfo? hero = null)
    {
        foreach (var item in upgradeItems ?? [])
            if (item.IsFor(hero) && item.replaceUpgrade != null) return item.replaceUpgrade;
        return upgrade;
    }

    /// <summary>Adds everything that the building can be turned into for this hero.</summary>
    public void GetUpgrades(HeroInfo? hero, List<BuildingParametersInfo> output)
    {
        output.AddRange(upgrades ?? []);
        foreach (var item in upgradeItems ?? [])
            if (item.IsFor(hero)) output.AddRange(item.upgrades ?? []);
    }

    public List<BuildingParametersInfo> GetUpgrades(HeroInfo? hero)
    {
        List<BuildingParametersInfo> found = [];
        GetUpgrades(hero, found);
        return found;
    }

    public bool CanUpgradeTo(BuildingParametersInfo target, HeroInfo? hero)
    {
        if (Array.IndexOf(upgrades ?? [], target) >= 0) return true;
        foreach (var item in upgradeItems ?? [])
            if (item.IsFor(hero) && Array.IndexOf(item.upgrades ?? [], target) >= 0) return true;
        return false;
    }

    /// <summary>Upgrades for a single hero.</summary>
    public sealed class UpgradeItem
    {
        public HeroInfo? heroInfo;
        public BuildingParametersInfo? replaceUpgrade;
        public BuildingParametersInfo[]? upgrades;

        internal bool IsFor(HeroInfo? hero) => hero is not null && heroInfo == hero;
    }
}
