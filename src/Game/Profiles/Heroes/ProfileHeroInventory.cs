using VL2.ServerApi;
using static VL2.ServerApi.HeroInventoryTO;

namespace VL2.Profiles;

/// <summary>
/// The grid in which a hero wears equipment. The player moves items about here, and <see cref="sync"/> lets the server keep the result.
/// </summary>
public sealed class ProfileHeroInventory
{
    private readonly Action? changed;
    private readonly HeroInventoryCellTO[] cells;

    public ProfileHeroInventory(int heroId, HeroInventoryTO? data, Action? changed = null)
    {
        this.changed = changed;
        var sent = data?.cells ?? [];
        Rows = sent.Select(cell => cell.row + 1).DefaultIfEmpty().Max();
        Columns = sent.Select(cell => cell.column + 1).DefaultIfEmpty().Max();
        CellPrice = data?.cellPrice ?? 0;
        cells = new HeroInventoryCellTO[Rows * Columns];
        foreach (var cell in sent) cells[GetIndex(new() { row = cell.row, column = cell.column })] = cell;
        sync = new(heroId, cells);
    }

    public HeroInventorySync sync { get; }

    public int Rows { get; }

    public int Columns { get; }

    /// <summary>Of the next one that is bought.</summary>
    public int CellPrice { get; }

    /// <summary>Row by row. All cells under an item have its <c>uniqueId</c>.</summary>
    public IReadOnlyList<HeroInventoryCellTO> Cells => cells;

    /// <summary>How many items of a kind lie here.</summary>
    public int GetItemsAmount(int clientId)
        => cells.Where(cell => cell.clientId == clientId).DistinctBy(cell => cell.uniqueId).Count();

    /// <summary>Whether an item can lie there. Items that it would push out are no hindrance.</summary>
    /// <param name="size">How many cells the item covers.</param>
    /// <param name="positions">These cells. There are fewer where it juts out over the edge.</param>
    public HeroInventoryError CanPlaceItem(int size, HeroInventoryCellPosition[] positions)
    {
        var error = HeroInventoryError.None;
        foreach (var position in positions)
        {
            if (!IsInside(position)) return HeroInventoryError.OutOfBounds;
            error |= cells[GetIndex(position)].lockType switch
            {
                HeroInventoryCellLockType.Permanent => HeroInventoryError.PermanentItem,
                HeroInventoryCellLockType.Purchase => HeroInventoryError.LockedCell,
                _ => HeroInventoryError.None,
            };
        }
        return positions.Length < size ? HeroInventoryError.OutOfBounds : error;
    }

    /// <summary>Takes an item out of the storage, if it can lie there. What lies in its way goes back into the storage.</summary>
    public HeroInventoryError SetItem(int size, int clientId, int rotation, HeroInventoryCellPosition[] positions)
    {
        var error = CanPlaceItem(size, positions);
        if (error != HeroInventoryError.None) return error;
        foreach (var position in positions) Clear(cells[GetIndex(position)].uniqueId);
        var uniqueId = HeroInventoryExtensions.GenerateUniqueId(clientId, rotation, positions.OrderBy(GetIndex));
        foreach (var position in positions) Fill(GetIndex(position), HeroInventoryCellLockType.Item, clientId, uniqueId, rotation);
        changed?.Invoke();
        return error;
    }

    /// <summary>Puts an item into the storage, unless it belongs to the grid for good.</summary>
    public void RemoveItem(int uniqueId)
    {
        Clear(uniqueId);
        changed?.Invoke();
    }

    private void Clear(int uniqueId)
    {
        for (var i = 0; i < cells.Length; i++)
            if (cells[i].uniqueId == uniqueId && cells[i].lockType == HeroInventoryCellLockType.Item)
                Fill(i, HeroInventoryCellLockType.None);
    }

    private void Fill(int index, HeroInventoryCellLockType lockType, int clientId = 0, int uniqueId = 0, int rotation = 0)
    {
        ref var cell = ref cells[index];
        (cell.lockType, cell.clientId, cell.uniqueId, cell.rotation) = (lockType, clientId, uniqueId, rotation);
    }

    private bool IsInside(HeroInventoryCellPosition position)
        => position.row >= 0 && position.row < Rows && position.column >= 0 && position.column < Columns;

    private int GetIndex(HeroInventoryCellPosition position) => (position.row * Columns) + position.column;
}
