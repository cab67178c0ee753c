namespace VL2.ServerApi;

public sealed class DropItemResponseListTO : ModelTO
{
    public DropItemResponseTO[]? drops;
}
