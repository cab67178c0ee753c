namespace VL2.ServerApi;

public sealed class RouletteDropItemResponseTO : ModelTO
{
    public string? rewardGroupId;
    public DropItemResponseTO? dropItemResponseTO;
}
