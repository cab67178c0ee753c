using System.Collections.ObjectModel;

namespace VL2.Database;

/// <summary>The gear bag of a hero. The game and the server share this class, so that they agree on which pieces fit where.</summary>
/// <param name="locked">The cells that can't be used yet, each with the hero level from which it can be bought.</param>
public sealed class HeroInventoryGrid(IReadOnlyDictionary<HeroInventoryCellPosition, int>? locked = null)
{
    public const int Rows = 4, Columns = 6;

    private readonly List<PlacedItem> placed = [];

    public IReadOnlyDictionary<HeroInventoryCellPosition, int> locked { get; } = locked ?? ReadOnlyDictionary<HeroInventoryCellPosition, int>.Empty;

    /// <summary>All pieces in the bag, in the order of their first cells, row by row.</summary>
    public IEnumerable<PlacedItem> items => placed.OrderBy(item => item.cells.FirstOrDefault());

    public static bool IsInside(HeroInventoryCellPosition cell) => cell is { row: >= 0 and < Rows, column: >= 0 and < Columns };

    /// <summary>The piece that covers a cell; null if the cell is empty.</summary>
    public PlacedItem? Find(HeroInventoryCellPosition cell) => placed.Find(item => item.cells.Contains(cell));

    public PlacedItem? Find(int uniqueId) => placed.Find(item => item.uniqueId == uniqueId);

    /// <summary>Returns why the piece can't be placed; None if it can. Placing it may push out other pieces, but no permanent ones.</summary>
    public HeroInventoryError Check(PlacedItem item)
    {
        if (item.cells.Length == 0 || !Array.TrueForAll(item.cells, IsInside)) return HeroInventoryError.OutOfBounds;
        var error = HeroInventoryError.None;
        if (Array.Exists(item.cells, locked.ContainsKey)) error |= HeroInventoryError.LockedCell;
        if (FindDisplaced(item).Any(other => other.isPermanent)) error |= HeroInventoryError.PermanentItem;
        return error;
    }

    /// <summary>
    /// The pieces that a new piece would push out: those in its cells and, if it is an artifact, the artifact in the bag with the same slot type.
    /// </summary>
    public IEnumerable<PlacedItem> FindDisplaced(PlacedItem item)
        => placed.Where(other => other.cells.Intersect(item.cells).Any() || IsSameSort(other.info, item.info));

    /// <summary>The artifact in the bag with the same slot type as this piece; null if there is none.</summary>
    public PlacedItem? FindSameSlot(HeroInventoryItemInfo item) => placed.Find(other => IsSameSort(other.info, item));

    private static bool IsSameSort(HeroInventoryItemInfo first, HeroInventoryItemInfo second)
        => first is ArtifactInfo worn && second is ArtifactInfo artifact && worn.slotType == artifact.slotType;

    /// <summary>Places a piece, without checking whether it fits: see <see cref="Check"/>.</summary>
    /// <returns>The pieces that were pushed out.</returns>
    public PlacedItem[] Place(PlacedItem item)
    {
        PlacedItem[] pushed = [.. FindDisplaced(item)];
        foreach (var other in pushed) placed.Remove(other);
        placed.Add(item);
        return pushed;
    }

    /// <returns>False if the piece isn't in the bag, or is permanent.</returns>
    public bool Remove(PlacedItem item) => !item.isPermanent && placed.Remove(item);
}

/// <summary>
/// The row and column of a cell, counted from the upper left corner of the bag or of a piece. Both can be negative, since the stars of a piece can
/// lie above it or to its left.
/// </summary>
public readonly record struct HeroInventoryCellPosition(int row, int column) : IComparable<HeroInventoryCellPosition>
{
    /// <summary>Compares cells row by row.</summary>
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
