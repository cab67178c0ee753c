namespace VL2.ServerApi;

/// <summary>A hero's inventory grid as a list of occupied cells.</summary>
public sealed class HeroInventoryTO : ModelTO
{
    public HeroInventoryCellTO[]? cells = [];
    public int cellPrice;

    /// <summary>One cell.</summary>
    public struct HeroInventoryCellTO
    {
        public int row;
        public int column;
        public int clientId;
        public int uniqueId;
        public int rotation;
        public HeroInventoryCellLockType lockType;
        public int fromLevel;
    }

    /// <summary>Inventory rules.</summary>
    public sealed class HeroInventoryDataTO : ModelTO
    {
        public DisassemblePriceTO[]? disassemblePrices = [];
        public Item[]? items;
        public HeroInventoryMergeDataTO[]? mergeData = [];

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
