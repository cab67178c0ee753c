namespace VL2.ServerApi;

/// <summary>Request to buy a charge for a hero.</summary>
public sealed class ChargeTO : ModelTO
{
    public int heroId;
}
