namespace VL2.Database;

/// <summary>A piece of gear with a place in a bag where it lies or could lie.</summary>
/// <param name="isPermanent">Whether the piece belongs to the hero, and can't be removed.</param>
public sealed class PlacedItem(HeroInventoryItemInfo info, WornItem wornItem, bool isPermanent = false)
{
    private readonly RuntimeScheme scheme = info.GetScheme(wornItem.rotation);

    public HeroInventoryItemInfo info { get; } = info;
    public WornItem place { get; } = wornItem;
    public bool isPermanent { get; } = isPermanent;

    /// <summary>The cells that the piece covers, row by row.</summary>
    public HeroInventoryCellPosition[] cells { get; } = Array.ConvertAll(info.GetScheme(wornItem.rotation).cells, cell => Move(wornItem, cell));

    /// <summary>An id calculated from the piece's <c>clientId</c> and its place, so that the game and the server get the same one.</summary>
    public int uniqueId => GenerateUniqueId(place.clientId, place.rotation, cells);

    /// <summary>The cells where neighbours add a star.</summary>
    public IEnumerable<HeroInventoryCellPosition> stars => scheme.stars.Select(cell => Move(place, cell));

    /// <summary>The cells that artifacts have to cover before the piece's own stars count.</summary>
    public IEnumerable<HeroInventoryCellPosition> diamonds => scheme.diamonds.Select(cell => Move(place, cell));

    /// <param name="cells">Row by row.</param>
    public static int GenerateUniqueId(int clientId, int rotation, IEnumerable<HeroInventoryCellPosition> cells)
    {
        const uint Basis = 2166136261, Prime = 16777619;
        var hash = ((uint)clientId ^ Basis) * Prime;
        foreach (var cell in cells) hash = (((hash ^ (uint)cell.row) * Prime) ^ (uint)cell.column) * Prime;
        return (int)((hash ^ (uint)rotation) * Prime);
    }

    private static HeroInventoryCellPosition Move(WornItem wornItem, HeroInventoryCellPosition cell)
        => new(wornItem.row + cell.row, wornItem.column + cell.column);
}

/// <summary>The id of a piece of gear, and its place in the bag of a hero.</summary>
/// <param name="row">The row of the upper left corner of the rotated shape.</param>
/// <param name="rotation">How many quarter turns the piece is rotated clockwise.</param>
public readonly record struct WornItem(int clientId, int row, int column, int rotation = 0);
