namespace VL2.ServerApi;

public sealed class HeroInventoryBuyCellResponseTO : ModelTO
{
    public int nextCellPrice;
}
