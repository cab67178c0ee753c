namespace VL2.ServerApi;

/// <summary>The wheel of the day, as it is for the player now.</summary>
public sealed class RouletteResponseTO : ModelTO
{
    /// <summary>What lies on it.</summary>
    public CargoTO[]? cargoes;

    /// <summary>How often each of these comes. All together are 1.</summary>
    public float[]? chances;

    /// <summary>Where it has stopped today. One of these the player takes.</summary>
    public int[]? drawn;
    public bool isTaken;

    /// <summary>For one more turn: empty for the first one, and null when there is none any more today.</summary>
    public CostTO[]? nextPrice;
}
