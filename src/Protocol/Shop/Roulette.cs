namespace VL2.ServerApi;

/// <summary>The daily wheel, with the player's spins of today.</summary>
public sealed class RouletteResponseTO : ModelTO
{
    /// <summary>The rewards on the wheel.</summary>
    public CargoTO[]? cargoes;

    /// <summary>The probability of each reward. The sum is 1.</summary>
    public float[]? chances;

    /// <summary>The positions at which the wheel has stopped today. The player can take the reward at one of them.</summary>
    public int[]? drawn;
    public bool isTaken;

    /// <summary>The price of the next spin: empty for the first one, and null if there are no more today.</summary>
    public CostTO[]? nextPrice;
}

/// <summary>A spin of the daily wheel.</summary>
public sealed class RouletteSpinResponseTO : ModelTO
{
    /// <summary>The position at which the wheel stops.</summary>
    public int index;

    /// <summary>The number of this spin today, from 1.</summary>
    public int step;

    /// <summary>The price of this spin and of the next one, in gems.</summary>
    public int gems;
    public int nextGems;
}

/// <summary>The reward that the player has taken from the daily wheel.</summary>
public sealed class RouletteCloseResponseTO : ModelTO
{
    public DropItemResponseTO? drop;
}
