namespace VL2.ServerApi;

/// <summary>The machine of a merchant who comes with an event, as the player finds it.</summary>
public sealed class SlotMachineTO : ModelTO
{
    public RollTO[]? rolls;
    public int partsMax;
    public int parts;
    public CargoTO? partsCargo;
    public int spinCostTokens;

    /// <summary>All that can come of a spin.</summary>
    public LineTO[]? lines;

    public sealed class RollTO : ModelTO
    {
        public int[]? items;
    }

    /// <summary>Reels that show it bring it.</summary>
    public sealed class LineTO : ModelTO
    {
        /// <summary>How many reels show the same, counted from the left.</summary>
        public int alike;

        /// <summary>A <see cref="RollDataType"/>; none if any counts that has no line of its own.</summary>
        public int type;
        public float chance;

        /// <summary>What the line brings. None for a piece.</summary>
        public CargoTO? cargo;
    }
}
