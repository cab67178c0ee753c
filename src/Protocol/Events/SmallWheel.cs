namespace VL2.ServerApi;

/// <summary>The small wheel of an event, with the player's progress.</summary>
public sealed class MiniRouletteContentItemTO : ModelTO
{
    public CostTO? spinCost;
    public int exclusionsCount;
    public Item[]? items;

    public sealed class Item : ModelTO
    {
        public bool claimed;
        public bool excluded;
        public bool availableForExclusion;
        public int weight;
        public CargoTO? cargo;
    }
}

public sealed class MiniRouletteConfirmRequestTO : ModelTO
{
    public long liveActivityId;
    public int[]? excludedIndexes;
}

/// <summary>The empty response to a <see cref="MiniRouletteConfirmRequestTO"/>.</summary>
public sealed class MiniRouletteConfirmTO : ModelTO;
