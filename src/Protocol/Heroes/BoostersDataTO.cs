namespace VL2.ServerApi;

/// <summary>The cards that events can bring for one battle, and how many of each card a player can have.</summary>
public sealed class BoostersDataTO : ModelTO
{
    public int[]? commonBoosters;
    public int[]? specialBoosters;
    public int commonBoosterQuantityLimit;
    public int purchaseQuantity;
}

/// <summary>Request to buy a booster that the player doesn't have.</summary>
public sealed class ReplenishBoosterRequestTO : ModelTO
{
    public long boosterId;
}
