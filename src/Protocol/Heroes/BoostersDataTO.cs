namespace VL2.ServerApi;

/// <summary>Booster settings.</summary>
public sealed class BoostersDataTO : ModelTO
{
    public int[]? commonBoosters;
    public int[]? specialBoosters;
    public int commonBoosterQuantityLimit;
    public int purchaseQuantity;
}
