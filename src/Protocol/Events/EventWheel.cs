using VL2.Database;

namespace VL2.ServerApi;

/// <summary>The wheel of an event.</summary>
public sealed class RouletteLiveActivityContentItem : ModelTO
{
    public int clientId;
    public RouletteRewardTO[]? rewards;
    public RollCostTO[]? price;
    public int availableSpinCount;

    /// <summary>One reward of the wheel.</summary>
    public sealed class RouletteRewardTO : ModelTO
    {
        public float chance;
        public HeroInventoryItemRarity? rarityType;
        public bool highlight;
        public CargoTO? cargo;
        public string? rewardGroupId;
    }

    /// <summary>Price of a number of spins.</summary>
    public sealed class RollCostTO : ModelTO
    {
        public int count;
        public CostTO? costTO;
        public CostTO? alternativeCostTO;
    }
}

public sealed class SpinRouletteRequestTO : ModelTO
{
    public long liveActivityId;
    public int rouletteId;
    public int spinAmount;
    public int spinTypeOrdinal;
}

/// <summary>Which price a spin is paid with.</summary>
public enum SpinPriceType
{
    DEFAULT = 0,
    ALTERNATIVE = 1,
}

/// <summary>Request for a free spin of an event's wheel.</summary>
public sealed class VideoRouletteRequestTO : ModelTO
{
    public int srcId;
    public long idx;
    public bool nv;
    public long liveActivityId;
    public int rouletteId;
}

/// <summary>The response to spins of an event's wheel.</summary>
public sealed class RouletteDropItemResponseListTO : ModelTO
{
    public RouletteDropItemResponseTO[]? drops;
    public RouletteLiveActivityContentItem.RouletteRewardTO[]? cargoes;
    public RouletteLiveActivityContentItem.RollCostTO[]? price;
    public int availableSpinCount;
}

public sealed class RouletteDropItemResponseTO : ModelTO
{
    public string? rewardGroupId;
    public DropItemResponseTO? dropItemResponseTO;
}

public sealed class SpinDropItemResponseListTO : ModelTO
{
    public int availableSpinCount;
    public DropItemResponseTO[]? drops;
}
