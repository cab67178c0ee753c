namespace VL2.ServerApi;

public sealed class ActivatePromoCodeRequestTO : ModelTO
{
    public string? value;
}

public sealed class ActivatePromoCodeResponseTO : ModelTO
{
    /// <summary>What the code has brought.</summary>
    public DropItemResponseTO? drop;
}
