using VL2.Database;
using VL2.Database.Managers;
using VL2.ServerApi;
using static VL2.ServerApi.HeroInventoryTO;

namespace VL2.Profiles;

/// <summary>The data of all equipment, and the server's rules for it, such as the levels and prices.</summary>
public static class HeroInventoryManager
{
    private const float SmallCell = 30;

    public static GearCatalog gear => DatabaseManager.instance.sharedMatches.gear;

    private static HeroInventoryDataTO rules => ServerTables.instance.gear.data;

    /// <summary>The chance of each rarity in the market, in percent.</summary>
    public static float[] drawPercents => rules.drawPercents ?? [];

    /// <summary>The chance of each rarity in a toolbox, in percent.</summary>
    public static float[] toolboxPercents => rules.toolboxPercents ?? [];

    /// <summary>The items that the player has forged.</summary>
    public static IEnumerable<HeroInventoryItemInfo> forged
        => SocialUtils.player.forged.Select(artifact => Find(artifact.clientId)).OfType<HeroInventoryItemInfo>();

    /// <summary>Finds an item by its id, also among those that the player has forged.</summary>
    public static HeroInventoryItemInfo? Find(int clientId) => gear.Find(clientId, SocialUtils.player.forged);

    /// <summary>Returns what a hero needs to merge equal items into a better one; null if the item can't be merged.</summary>
    public static HeroInventoryMergeDataTO? FindMerge(HeroInventoryItemInfo item)
        => gear.FindNext(item) == null ? null : Array.Find(rules.mergeData ?? [], merge => merge.rarity == (int)item.rarity);

    /// <summary>Returns how many of these items the player has, worn or not.</summary>
    public static int CountOwned(HeroInventoryItemInfo item)
        => SocialUtils.player.userStorage.GetItemAmountByClientId(item.clientId)
            + SocialUtils.player.heroes.Sum(hero => hero.heroInventory.confirmedWorn.Count(place => place.clientId == item.clientId));

    /// <summary>Returns how many of these items a hero can merge: those that they wear, and those that no hero wears.</summary>
    public static int CountToMerge(ProfileHero hero, HeroInventoryItemInfo item)
        => hero.heroInventory.CountStored(item.clientId) + hero.heroInventory.worn.Count(place => place.clientId == item.clientId);

    public static bool CanMerge(ProfileHero hero, HeroInventoryItemInfo item)
        => FindMerge(item) is { } rules && hero.level >= rules.requiredLevel && CountToMerge(hero, item) >= rules.amount;

    /// <summary>Returns how many spare parts an item brings when it is taken apart.</summary>
    public static int GetSpareParts(HeroInventoryItemInfo item)
        => Array.Find(rules.disassemblePrices ?? [], price => price.rarity == item.rarity.ToString()).price;

    /// <summary>
    /// Returns the hero's level needed to wear an item. Forged items need the level at which other items can be merged to the same rarity.
    /// </summary>
    public static int GetLevel(HeroInventoryItemInfo item) => item.clientId >= ForgedArtifact.FirstNumber
        ? Array.Find(rules.mergeData ?? [], merge => merge.rarity == (int)item.rarity - 1)?.requiredLevel ?? 1
        : Array.Find(rules.items ?? [], other => other.clientId == item.clientId).equipLevel;

    /// <summary>Whether a hero can wear further items or buy more cells from this level on.</summary>
    public static bool BringsGear(ProfileHero hero, int level) => hero.heroInventory.grid.locked.Values.Contains(level)
        || Array.Exists(rules.items ?? [], item => item.equipLevel == level && Find(item.clientId)?.IsFor(hero.heroId) == true);

    public static bool CanWear(ProfileHero hero, HeroInventoryItemInfo item) => item.IsFor(hero.heroId) && hero.level >= GetLevel(item);

    /// <summary>Returns the bag of a player's hero.</summary>
    /// <param name="forged">All items that the owner has forged; null if only those that the hero wears are known.</param>
    public static HeroInventoryGrid Open(this HeroInventoryTO data, int heroId, ForgedArtifact[]? forged = null)
        => gear.Open(HeroesManager.GetInfo(heroId), data.items ?? [], forged ?? data.forged ?? [],
            (data.locked ?? []).DistinctBy(cell => (cell.row, cell.column))
                .ToDictionary(cell => new HeroInventoryCellPosition(cell.row, cell.column), cell => cell.fromLevel));

    /// <summary>Creates a component that shows a hero's bag with the given equipment.</summary>
    public static HeroInventoryComponent Show(int heroId, WornItem[] worn, ForgedArtifact[] forged)
    {
        var bag = new HeroInventoryComponent(SmallCell) { active = worn.Length > 0 };
        bag.SetInfo(Open(heroId, worn, forged), level: 0);
        return bag;
    }

    /// <summary>Returns a hero's bag with the given equipment.</summary>
    public static HeroInventoryGrid Open(int heroId, WornItem[] worn, ForgedArtifact[] forged)
        => gear.Open(HeroesManager.GetInfo(heroId), worn, forged);
}
