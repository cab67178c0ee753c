namespace VL2.ServerApi;

public sealed class HeroInventorBuyCellRequestTO : ModelTO
{
    public long heroId;
    public int row;
    public int column;
}
