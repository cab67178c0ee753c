namespace VL2.ServerApi;

/// <summary>Request to buy something in the shop.</summary>
public sealed class BuyFairTO : ModelTO
{
    public long id;
    public int count;
    public FairBuyDetails? fairBuyDetails;

    public sealed class FairBuyDetails
    {
        public int? fairBuyType;
        public string? purchaseSource;
    }

    /// <summary>Kind of a purchase in the shop.</summary>
    public enum FairBuyType
    {
        DAILY_FAIR_ARTIFACT = 0,
        DAILY_FAIR_ARTIFACT_SHARD = 1,
        DAILY_FAIR_GLYPH = 2,
        DAILY_FAIR_CHEST = 3,
        DAILY_SALES = 4,
        COOLDOWN_SALES = 5,
        SKIP_COOLDOWN_SALES = 6,
        MULTIPLY_SALES = 7,
        ALTERNATIVE_MULTIPLY_SALES = 8,
    }
}
