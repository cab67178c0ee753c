namespace VL2.ServerApi;

/// <summary>Request to buy something in the shop.</summary>
public sealed class BuyFairTO : ModelTO
{
    public long id;
    public int count;
}
