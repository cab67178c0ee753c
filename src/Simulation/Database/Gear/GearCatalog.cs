using System.Collections.Frozen;

namespace VL2.Database;

/// <summary>Finds pieces of gear, and the rules of each kind.</summary>
/// <param name="items">If several have the same id, the first one counts.</param>
/// <param name="forge">Creates the piece of gear for a forged artifact.</param>
public sealed class GearCatalog(IEnumerable<HeroInventoryItemInfo> items, IEnumerable<HeroInventoryCustomRulesInfo> rules,
    Func<ForgedArtifact, HeroInventoryItemInfo?> forge)
{
    private readonly FrozenDictionary<int, HeroInventoryItemInfo> byNumber
        = items.DistinctBy(item => item.clientId).ToFrozenDictionary(item => item.clientId);
    private readonly FrozenDictionary<int, HeroInventoryCustomRulesInfo> byGroup
        = rules.DistinctBy(kind => kind.group).ToFrozenDictionary(kind => kind.group);

    public static GearCatalog none { get; } = new([], [], _ => null);

    public IEnumerable<HeroInventoryItemInfo> all => byNumber.Values.OrderBy(item => item.clientId);

    /// <param name="forged">The artifacts that the owner of the piece has forged.</param>
    public HeroInventoryItemInfo? Find(int clientId, IEnumerable<ForgedArtifact> forged)
        => byNumber.GetValueOrDefault(clientId)
            ?? (forged.FirstOrDefault(artifact => artifact.clientId == clientId) is { } found ? forge(found) : null);

    /// <summary>
    /// Returns the bag of a hero. Pieces that don't fit, for example because a new version of the game has changed their shape, are left out.
    /// </summary>
    public HeroInventoryGrid Open(HeroInfo? hero, IEnumerable<WornItem> worn, IReadOnlyCollection<ForgedArtifact> forged,
        IReadOnlyDictionary<HeroInventoryCellPosition, int>? locked = null)
    {
        var grid = new HeroInventoryGrid(locked);
        foreach (var item in Place(hero, worn, forged))
            if (grid.Check(item) == HeroInventoryError.None && !grid.FindDisplaced(item).Any()) grid.Place(item);
        return grid;
    }

    /// <summary>All pieces in the bag of a hero: first the hero's permanent piece, then the pieces that the player has placed there.</summary>
    public IEnumerable<PlacedItem> Place(HeroInfo? hero, IEnumerable<WornItem> worn, IReadOnlyCollection<ForgedArtifact> forged)
    {
        if (hero?.keepsake is { item: { } own } keepsake)
            yield return new(own, keepsake.place, isPermanent: true);
        foreach (var wornItem in worn)
            if (Find(wornItem.clientId, forged) is { } item) yield return new(item, wornItem);
    }

    /// <summary>What several equal pieces can be merged into; null if they can't be merged.</summary>
    public HeroInventoryItemInfo? FindNext(HeroInventoryItemInfo item)
        => item.group == 0 ? null : all.FirstOrDefault(next => next.group == item.group && next.rarity == item.rarity + 1);

    /// <summary>The rules of a kind of gear; null if it has none.</summary>
    public HeroInventoryCustomRulesInfo? FindRules(int group) => byGroup.GetValueOrDefault(group);
}
