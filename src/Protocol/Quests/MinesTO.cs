namespace VL2.ServerApi;

public sealed class MinesTO : ModelTO
{
    public MineTO[]? mines;
}
