namespace VL2.ServerApi;

public sealed class TierAwardTO : ModelTO
{
    public DropItemResponseTO[]? drops;
}
