namespace VL2.ServerApi;

public sealed class HeroInventorySyncItem
{
    public int clientId;
    public int rotation;
    public HeroInventoryCellPosition[]? cellPositions;
}
