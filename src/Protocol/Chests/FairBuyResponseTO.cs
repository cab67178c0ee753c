namespace VL2.ServerApi;

public sealed class FairBuyResponseTO : ModelTO
{
    public DropItemResponseTO[]? chests;
}
