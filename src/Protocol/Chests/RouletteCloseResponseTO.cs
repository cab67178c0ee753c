namespace VL2.ServerApi;

/// <summary>Answer of closing the roulette.</summary>
public sealed class RouletteCloseResponseTO : ModelTO
{
    public DropItemResponseTO? drop;
}
