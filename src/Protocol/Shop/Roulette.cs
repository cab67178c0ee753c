namespace VL2.ServerApi;

/// <summary>The wheel of the day, as it is for the player now.</summary>
public sealed class RouletteResponseTO : ModelTO
{
    /// <summary>What lies on it.</summary>
    public CargoTO[]? cargoes;

    /// <summary>How often each of these comes. All together are 1.</summary>
    public float[]? chances;

    /// <summary>The places where it has stopped today. The player takes one of these rewards.</summary>
    public int[]? drawn;
    public bool isTaken;

    /// <summary>The price of one more turn: empty for the first one, and null when there is none any more today.</summary>
    public CostTO[]? nextPrice;
}

/// <summary>A turn of the wheel of the day.</summary>
public sealed class RouletteSpinResponseTO : ModelTO
{
    /// <summary>The place where the wheel stops.</summary>
    public int index;

    /// <summary>Which turn of the day it was, from 1.</summary>
    public int step;

    /// <summary>What it has cost, and what the next one costs.</summary>
    public int gems;
    public int nextGems;
}

/// <summary>What the player has taken from the wheel of the day.</summary>
public sealed class RouletteCloseResponseTO : ModelTO
{
    public DropItemResponseTO? drop;
}
