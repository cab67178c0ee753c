namespace VL2.ServerApi;

/// <summary>What the player has taken from the wheel of the day.</summary>
public sealed class RouletteCloseResponseTO : ModelTO
{
    public DropItemResponseTO? drop;
}
