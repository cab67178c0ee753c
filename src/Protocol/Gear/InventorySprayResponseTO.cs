namespace VL2.ServerApi;

public sealed class InventorySprayResponseTO : ModelTO
{
    public DropItemResponseTO[]? drops;
}
