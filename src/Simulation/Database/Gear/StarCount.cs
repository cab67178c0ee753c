namespace VL2.Database;

/// <summary>Counts the stars in a grid, and finds what they do in a battle.</summary>
public sealed class StarCount(IEnumerable<PlacedItem> placed)
{
    private readonly PlacedItem[] items = [.. placed];

    /// <summary>The total number of stars for each kind of gear, in the order of the pieces.</summary>
    public IEnumerable<(int kind, int stars)> kinds
        => items.Where(item => item.info.itemType != HeroInventoryItemType.Ultimate && item.info.group != 0)
            .GroupBy(item => item.info.group, (group, pieces) => (group, pieces.Sum(Count)));

    /// <summary>The stars of a piece: those that its neighbours add, and its own if all its diamonds are covered.</summary>
    public int Count(PlacedItem item)
        => item.stars.Count(cell => IsLit(item, cell)) + (item.diamonds.All(cell => IsCovered(item, cell)) ? item.info.stars : 0);

    /// <summary>Whether another piece lies in this cell and adds a star.</summary>
    public bool IsLit(PlacedItem item, HeroInventoryCellPosition star)
        => FindOther(item, star) is { } other
            && (item.info.bonusItemType == HeroInventoryItemType.None || item.info.bonusItemType == other.info.itemType);

    /// <summary>Whether an artifact covers this diamond.</summary>
    public bool IsCovered(PlacedItem item, HeroInventoryCellPosition diamond)
        => FindOther(item, diamond)?.info.itemType == HeroInventoryItemType.Ultimate;

    /// <summary>The artifacts in the grid. They work regardless of their neighbours.</summary>
    public IEnumerable<ArtifactInfo> artifacts => items.Select(item => item.info).OfType<ArtifactInfo>();

    /// <summary>The rules of each kind of gear for the number of stars that it has in the grid.</summary>
    public IEnumerable<CustomRule> FindRules(GearCatalog gear) => kinds.SelectMany(entry => gear.FindRules(entry.kind)?.GetRules(entry.stars) ?? []);

    private PlacedItem? FindOther(PlacedItem item, HeroInventoryCellPosition cell)
        => Array.Find(items, other => other != item && Array.IndexOf(other.cells, cell) >= 0);
}
