using VL2.Database;

namespace VL2.ServerApi;

/// <summary>Roulette content.</summary>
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
