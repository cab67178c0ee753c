namespace VL2.Database;

public sealed partial class BuildingParametersInfo
{
    /// <summary>The next level for a hero, who may have one of their own.</summary>
    public BuildingParametersInfo? GetUpgrade(HeroInfo? hero = null)
        => ItemsFor(hero).FirstOrDefault(item => item.replaceUpgrade != null)?.replaceUpgrade ?? upgrade;

    public BuildingParametersInfo? GetDowngrade() => downgrade;

    public void GetUpgrades(HeroInfo? hero, List<BuildingParametersInfo> output) => output.AddRange(GetUpgrades(hero));

    /// <summary>All that a building of this hero can be turned into.</summary>
    public List<BuildingParametersInfo> GetUpgrades(HeroInfo? hero)
        => [.. upgrades ?? [], .. ItemsFor(hero).SelectMany(item => item.upgrades ?? [])];

    public bool CanUpgradeTo(BuildingParametersInfo target, HeroInfo? hero) => GetUpgrades(hero).Contains(target);

    private IEnumerable<UpgradeItem> ItemsFor(HeroInfo? hero)
        => hero is null ? [] : (upgradeItems ?? []).Where(item => item.heroInfo == hero);
}
