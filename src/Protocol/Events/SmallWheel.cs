namespace VL2.ServerApi;

/// <summary>Mini-roulette content.</summary>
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

/// <summary>Answer of the confirmation; carries nothing of its own.</summary>
public sealed class MiniRouletteConfirmTO : ModelTO;
