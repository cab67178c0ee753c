namespace VL2.ServerApi;

public sealed class ActivatePromoCodeRequestTO : ModelTO
{
    public string? value;
}

public sealed class ActivatePromoCodeResponseTO : ModelTO
{
    /// <summary>The rewards for the code.</summary>
    public DropItemResponseTO? drop;
}
