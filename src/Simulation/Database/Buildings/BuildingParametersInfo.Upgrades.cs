namespace VL2.Database;

// Computer players ask in every tick what they could build: the answers allocate nothing.
public sealed partial class BuildingParametersInfo
{
    /// <summary>The next level for a hero, who may have one of their own.</summary>
    public BuildingParametersInfo? GetUpgrade(HeroInfo? hero = null)
    {
        foreach (var item in upgradeItems ?? [])
            if (item.IsFor(hero) && item.replaceUpgrade != null) return item.replaceUpgrade;
        return upgrade;
    }

    /// <summary>Adds all that a building of this hero can be turned into.</summary>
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
}
