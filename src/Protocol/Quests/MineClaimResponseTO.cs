namespace VL2.ServerApi;

public sealed class MineClaimResponseTO : ModelTO
{
    public DropItemResponseTO[]? drops;
}
