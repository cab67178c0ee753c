using VL2.Database;
using VL2.Database.Managers;
using VL2.ServerApi;
using static VL2.ServerApi.HeroInventoryTO;

namespace VL2.Profiles;

/// <summary>Knows all pieces of gear, and by which rules the server lets heroes wear them.</summary>
public static class HeroInventoryManager
{
    private const float SmallCell = 30;

    public static GearCatalog gear => DatabaseManager.instance.sharedMatches.gear;

    private static HeroInventoryDataTO rules => ServerTables.instance.gear.data;

    /// <summary>How often each rarity is drawn at the market.</summary>
    public static float[] drawPercents => rules.drawPercents ?? [];

    /// <summary>How often each rarity lies in a toolbox.</summary>
    public static float[] toolboxPercents => rules.toolboxPercents ?? [];

    /// <summary>The pieces that the player has made in their forge.</summary>
    public static IEnumerable<HeroInventoryItemInfo> forged
        => SocialUtils.player.forged.Select(artifact => Find(artifact.clientId)).OfType<HeroInventoryItemInfo>();

    /// <summary>The piece with that number, also one that the player has forged.</summary>
    public static HeroInventoryItemInfo? Find(int clientId) => gear.Find(clientId, SocialUtils.player.forged);

    /// <summary>How several equal pieces become a better one; null for the best of their kind, and before the server has answered.</summary>
    public static HeroInventoryMergeDataTO? FindMerge(HeroInventoryItemInfo item)
        => gear.FindNext(item) == null ? null : Array.Find(rules.mergeData ?? [], merge => merge.rarity == (int)item.rarity);

    /// <summary>How many pieces of a sort the player has, worn by any hero or by nobody.</summary>
    public static int CountOwned(HeroInventoryItemInfo item)
        => SocialUtils.player.userStorage.GetItemAmountByClientId(item.clientId)
            + SocialUtils.player.heroes.Sum(hero => hero.heroInventory.toldWorn.Count(place => place.clientId == item.clientId));

    /// <summary>How many pieces of a sort a hero could hand over: their own, and those that nobody wears.</summary>
    public static int CountToMerge(ProfileHero hero, HeroInventoryItemInfo item)
        => hero.heroInventory.CountStored(item.clientId) + hero.heroInventory.worn.Count(place => place.clientId == item.clientId);

    public static bool CanMerge(ProfileHero hero, HeroInventoryItemInfo item)
        => FindMerge(item) is { } rules && hero.level >= rules.requiredLevel && CountToMerge(hero, item) >= rules.amount;

    /// <summary>How many spare parts remain of a piece that is taken apart.</summary>
    public static int GetSpareParts(HeroInventoryItemInfo item)
        => Array.Find(rules.disassemblePrices ?? [], price => price.rarity == item.rarity.ToString()).price;

    /// <summary>
    /// The level that a hero needs to wear a piece. The server names it for those that everybody can find; whoever can merge others to the rarity of
    /// a forged one can wear it, too.
    /// </summary>
    public static int GetLevel(HeroInventoryItemInfo item) => item.clientId >= ForgedArtifact.FirstNumber
        ? Array.Find(rules.mergeData ?? [], merge => merge.rarity == (int)item.rarity - 1)?.requiredLevel ?? 1
        : Array.Find(rules.items ?? [], other => other.clientId == item.clientId).equipLevel;

    /// <summary>Whether a hero can wear more from that level on, or have more room for it.</summary>
    public static bool BringsGear(ProfileHero hero, int level) => hero.heroInventory.grid.locked.Values.Contains(level)
        || Array.Exists(rules.items ?? [], item => item.equipLevel == level && Find(item.clientId)?.IsFor(hero.heroId) == true);

    public static bool CanWear(ProfileHero hero, HeroInventoryItemInfo item) => item.IsFor(hero.heroId) && hero.level >= GetLevel(item);

    /// <summary>The bag of somebody's hero.</summary>
    /// <param name="forged">What the bag's owner has forged, if more is known than what the hero wears.</param>
    public static HeroInventoryGrid Open(this HeroInventoryTO data, int heroId, ForgedArtifact[]? forged = null)
        => gear.Open(HeroesManager.GetInfo(heroId), data.items ?? [], forged ?? data.forged ?? [],
            (data.locked ?? []).DistinctBy(cell => (cell.row, cell.column))
                .ToDictionary(cell => new HeroInventoryCellPosition(cell.row, cell.column), cell => cell.fromLevel));

    /// <summary>Shows what somebody wears in a match, or has worn there. It takes no room if there is nothing.</summary>
    public static HeroInventoryComponent Show(int heroId, WornItem[] worn, ForgedArtifact[] forged)
    {
        var bag = new HeroInventoryComponent(SmallCell) { active = worn.Length > 0 };
        bag.SetInfo(Open(heroId, worn, forged), level: 0);
        return bag;
    }

    /// <inheritdoc cref="Show"/>
    public static HeroInventoryGrid Open(int heroId, WornItem[] worn, ForgedArtifact[] forged)
        => gear.Open(HeroesManager.GetInfo(heroId), worn, forged);
}
