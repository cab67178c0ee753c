namespace VL2.ServerApi;

/// <summary>Request to buy something in the shop.</summary>
public sealed class BuyFairTO : ModelTO
{
    public long id;
    public int count;

    /// <summary>What comes along for the same price, where an offer lets people choose several things.</summary>
    public long[]? others;
}
