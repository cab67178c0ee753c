namespace VL2.ServerApi;

/// <summary>What the market has for the player today.</summary>
public sealed class FairDataTO : ModelTO
{
    public ProductTO[]? products;

    /// <summary>For <see cref="ExactGold"/>.</summary>
    public float gemsPerGold;

    /// <summary>For <see cref="WaitPrice"/>.</summary>
    public int hoursPerGem;

    /// <summary>Until the day turns.</summary>
    [RunsOut] public int validSec;

    /// <summary>For other cards and souls at once.</summary>
    public CostTO[]? rollPrice;
}
