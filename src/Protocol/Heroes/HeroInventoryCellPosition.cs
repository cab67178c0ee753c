namespace VL2.ServerApi;

public struct HeroInventoryCellPosition
{
    public int row;
    public int column;
}
