namespace VL2.ServerApi;

/// <summary>The slot machine of a merchant who comes with an event, with the player's progress.</summary>
public sealed class SlotMachineTO : ModelTO
{
    public RollTO[]? rolls;
    public int partsMax;
    public int parts;
    public CargoTO? partsCargo;
    public int spinCostTokens;

    /// <summary>All possible results of a spin.</summary>
    public LineTO[]? lines;

    public sealed class RollTO : ModelTO
    {
        public int[]? items;
    }

    /// <summary>A winning combination and its reward.</summary>
    public sealed class LineTO : ModelTO
    {
        /// <summary>How many reels show the same symbol, counted from the left.</summary>
        public int alike;

        /// <summary>A <see cref="RollDataType"/>; None for any symbol.</summary>
        public int type;
        public float chance;

        /// <summary>The reward; null if the player gets a piece of a prize.</summary>
        public CargoTO? cargo;
    }
}
