using VL2.Database;

namespace VL2.ServerApi;

/// <summary>What has changed in the bag of a hero. A piece that was moved or turned has gone out and come in.</summary>
public sealed class HeroInventorySyncRequestTO : ModelTO
{
    public int heroId;

    /// <summary>By their <see cref="PlacedItem.uniqueId"/>.</summary>
    [LongestList(HeroInventoryGrid.Rows * HeroInventoryGrid.Columns)] public long[]? @out;
    [LongestList(HeroInventoryGrid.Rows * HeroInventoryGrid.Columns)] public WornItem[]? @in;

    // Afterwards one sort of pieces can be taken apart, and several equal ones become a better one.
    public HeroInventoryDisassembleItem? disassembleItem;
    public HeroInventoryMergeItem? mergeItem;
}
