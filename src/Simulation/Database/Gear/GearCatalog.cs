using System.Collections.Frozen;

namespace VL2.Database;

/// <summary>Knows all pieces of gear, and what each kind does.</summary>
/// <param name="items">A number belongs to the first that has it.</param>
/// <param name="forge">Makes pieces of what people have forged.</param>
public sealed class GearCatalog(IEnumerable<HeroInventoryItemInfo> items, IEnumerable<HeroInventoryCustomRulesInfo> rules,
    Func<ForgedArtifact, HeroInventoryItemInfo?> forge)
{
    private readonly FrozenDictionary<int, HeroInventoryItemInfo> byNumber
        = items.DistinctBy(item => item.clientId).ToFrozenDictionary(item => item.clientId);
    private readonly FrozenDictionary<int, HeroInventoryCustomRulesInfo> byGroup
        = rules.DistinctBy(kind => kind.group).ToFrozenDictionary(kind => kind.group);

    public static GearCatalog none { get; } = new([], [], _ => null);

    public IEnumerable<HeroInventoryItemInfo> all => byNumber.Values.OrderBy(item => item.clientId);

    /// <param name="forged">What the person has forged to whom the piece belongs.</param>
    public HeroInventoryItemInfo? Find(int clientId, IEnumerable<ForgedArtifact> forged)
        => byNumber.GetValueOrDefault(clientId)
            ?? (forged.FirstOrDefault(artifact => artifact.clientId == clientId) is { } found ? forge(found) : null);

    /// <summary>The bag of a hero. What no longer fits, because a new version of the game has changed it, isn't there.</summary>
    public HeroInventoryGrid Open(HeroInfo? hero, IEnumerable<WornItem> worn, IReadOnlyCollection<ForgedArtifact> forged,
        IReadOnlyDictionary<HeroInventoryCellPosition, int>? locked = null)
    {
        var grid = new HeroInventoryGrid(locked);
        foreach (var item in Place(hero, worn, forged))
            if (grid.Check(item) == HeroInventoryError.None && !grid.FindInWay(item).Any()) grid.Place(item);
        return grid;
    }

    /// <summary>All that lies in the bag of a hero: what is theirs for good, and then what they wear.</summary>
    public IEnumerable<PlacedItem> Place(HeroInfo? hero, IEnumerable<WornItem> worn, IReadOnlyCollection<ForgedArtifact> forged)
    {
        if (hero?.keepsake is { item: { } own } keepsake)
            yield return new(own, keepsake.place, isPermanent: true);
        foreach (var place in worn)
            if (Find(place.clientId, forged) is { } item) yield return new(item, place);
    }

    /// <summary>What several equal pieces become; none for the best of their kind.</summary>
    public HeroInventoryItemInfo? FindNext(HeroInventoryItemInfo item)
        => item.group == 0 ? null : all.FirstOrDefault(next => next.group == item.group && next.rarity == item.rarity + 1);

    /// <summary>What a kind of gear does; none for kinds that do nothing by themselves.</summary>
    public HeroInventoryCustomRulesInfo? FindRules(int group) => byGroup.GetValueOrDefault(group);
}
