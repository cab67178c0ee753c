namespace VL2.ServerApi;

public sealed class SpinDropItemResponseListTO : ModelTO
{
    public int availableSpinCount;
    public DropItemResponseTO[]? drops;
}
