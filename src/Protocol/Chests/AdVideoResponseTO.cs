namespace VL2.ServerApi;

/// <summary>What one of the free uses of the day has brought.</summary>
public sealed class AdVideoResponseTO : ModelTO
{
    public DropItemResponseTO[]? drops;
}
