using System.Collections.ObjectModel;

namespace VL2.Database;

/// <summary>
/// The bag of a hero. The game, the server and matches all use this class, so that they agree on which pieces fit where, and what they do.
/// </summary>
/// <param name="locked">The cells that can't be used yet, each with the hero level from which it can be bought.</param>
public sealed class HeroInventoryGrid(IReadOnlyDictionary<HeroInventoryCellPosition, int>? locked = null)
{
    public const int Rows = 4, Columns = 6;

    private readonly List<PlacedItem> placed = [];

    public IReadOnlyDictionary<HeroInventoryCellPosition, int> locked { get; } = locked ?? ReadOnlyDictionary<HeroInventoryCellPosition, int>.Empty;

    /// <summary>All pieces in the bag, in the order of their first cells, row by row.</summary>
    public IEnumerable<PlacedItem> items => placed.OrderBy(item => item.cells.FirstOrDefault());

    public static bool IsInside(HeroInventoryCellPosition cell) => cell is { row: >= 0 and < Rows, column: >= 0 and < Columns };

    /// <summary>The piece that covers a cell; null for an empty one.</summary>
    public PlacedItem? Find(HeroInventoryCellPosition cell) => placed.Find(item => item.cells.Contains(cell));

    public PlacedItem? Find(int uniqueId) => placed.Find(item => item.uniqueId == uniqueId);

    /// <summary>Whether a piece can be placed there. The pieces that it would push out don't matter.</summary>
    public HeroInventoryError Check(PlacedItem item)
    {
        if (item.cells.Length == 0 || !Array.TrueForAll(item.cells, IsInside)) return HeroInventoryError.OutOfBounds;
        var error = HeroInventoryError.None;
        if (Array.Exists(item.cells, locked.ContainsKey)) error |= HeroInventoryError.LockedCell;
        if (FindInWay(item).Any(other => other.isPermanent)) error |= HeroInventoryError.PermanentItem;
        return error;
    }

    /// <summary>
    /// The pieces that have to go when another one is placed. A hero can wear only one artifact of each type, so the old one goes as well.
    /// </summary>
    public IEnumerable<PlacedItem> FindInWay(PlacedItem item)
        => placed.Where(other => other.cells.Intersect(item.cells).Any() || IsSameSort(other.info, item.info));

    /// <summary>The worn artifact that another one would replace, wherever it is; null if there is none.</summary>
    public PlacedItem? FindRival(HeroInventoryItemInfo item) => placed.Find(other => IsSameSort(other.info, item));

    private static bool IsSameSort(HeroInventoryItemInfo first, HeroInventoryItemInfo second)
        => first is ArtifactInfo worn && second is ArtifactInfo artifact && worn.slotType == artifact.slotType;

    /// <summary>Places a piece, without checking whether it fits: see <see cref="Check"/>.</summary>
    /// <returns>The pieces that it has pushed out.</returns>
    public PlacedItem[] Place(PlacedItem item)
    {
        PlacedItem[] pushed = [.. FindInWay(item)];
        foreach (var other in pushed) placed.Remove(other);
        placed.Add(item);
        return pushed;
    }

    /// <returns>False if the piece isn't there, or is permanent.</returns>
    public bool Remove(PlacedItem item) => !item.isPermanent && placed.Remove(item);
}

/// <summary>A cell, counted from the upper left corner of the grid. It can lie outside, as the stars around a piece do.</summary>
public readonly record struct HeroInventoryCellPosition(int row, int column) : IComparable<HeroInventoryCellPosition>
{
    /// <summary>Row by row.</summary>
    public int CompareTo(HeroInventoryCellPosition other) => (row, column).CompareTo((other.row, other.column));
}

/// <summary>Why a piece can't be placed somewhere.</summary>
[Flags]
public enum HeroInventoryError : byte
{
    None = 0,
    OutOfBounds = 2,
    PermanentItem = 4,
    LockedCell = 8,
}
