using VL2.Database;

namespace VL2.ServerApi;

/// <summary>The bag of a hero. The piece that is theirs for good stands in the hero's record.</summary>
public sealed class HeroInventoryTO : ModelTO
{
    public WornItem[]? items = [];

    /// <summary>Those of them that come from a forge.</summary>
    public ForgedArtifact[]? forged = [];
    public LockedCell[]? locked = [];

    /// <summary>Of the next cell that is bought.</summary>
    public int cellPrice;

    /// <summary>A cell on which nothing can lie yet.</summary>
    public struct LockedCell
    {
        public int row;
        public int column;

        /// <summary>The level of the hero from which it can be bought.</summary>
        public int fromLevel;
    }

    /// <summary>By which rules heroes wear gear.</summary>
    public sealed class HeroInventoryDataTO : ModelTO
    {
        public DisassemblePriceTO[]? disassemblePrices = [];
        public Item[]? items;
        public HeroInventoryMergeDataTO[]? mergeData = [];

        /// <summary>In percent: how often each rarity is drawn at the market, and how often it lies in a toolbox.</summary>
        public float[]? drawPercents = [];
        public float[]? toolboxPercents = [];

        public struct Item
        {
            public int clientId;
            public int[]? heroIds;
            public int unlockLevel;
            public int equipLevel;
            public long unlockHeroId;
        }
    }

    public struct DisassemblePriceTO
    {
        public string? rarity;
        public int price;
    }

    public sealed class HeroInventoryMergeDataTO : ModelTO
    {
        public int rarity;
        public int amount;
        public CostTO? price;
        public int requiredLevel;
    }
}
