namespace VL2.ServerApi;

/// <summary>A batch of grid changes for one hero.</summary>
public sealed class HeroInventorySyncRequestTO : ModelTO
{
    public int heroId;
    public long[]? @out;
    public HeroInventorySyncItem[]? @in;
    public HeroInventoryDisassembleItem? disassembleItem;
    public HeroInventoryMergeItem? mergeItem;
}
