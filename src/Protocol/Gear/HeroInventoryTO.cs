using VL2.Database;

namespace VL2.ServerApi;

/// <summary>The gear in a hero's bag, without the hero's permanent piece.</summary>
public sealed class HeroInventoryTO : ModelTO
{
    public WornItem[]? items = [];

    /// <summary>The worn artifacts that the player has forged.</summary>
    public ForgedArtifact[]? forged = [];
    public LockedCell[]? locked = [];

    /// <summary>The price of the next cell.</summary>
    public int cellPrice;

    /// <summary>A cell that can't be used yet.</summary>
    public struct LockedCell
    {
        public int row;
        public int column;

        /// <summary>The lowest level of the hero at which the cell can be bought.</summary>
        public int fromLevel;
    }

    /// <summary>The rules for gear.</summary>
    public sealed class HeroInventoryDataTO : ModelTO
    {
        public DisassemblePriceTO[]? disassemblePrices = [];
        public Item[]? items;
        public HeroInventoryMergeDataTO[]? mergeData = [];

        /// <summary>The chances of each rarity in percent, at the market and in a toolbox.</summary>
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

/// <summary>The changes in a hero's bag. A piece that was moved or turned is in both lists.</summary>
public sealed class HeroInventorySyncRequestTO : ModelTO
{
    public int heroId;

    /// <summary>The removed pieces, by their <see cref="PlacedItem.uniqueId"/>.</summary>
    [MaxItems(HeroInventoryGrid.Rows * HeroInventoryGrid.Columns)] public long[]? @out;
    [MaxItems(HeroInventoryGrid.Rows * HeroInventoryGrid.Columns)] public WornItem[]? @in;

    // Done after the changes above: taking pieces apart, or merging equal pieces into a better one.
    public HeroInventoryDisassembleItem? disassembleItem;
    public HeroInventoryMergeItem? mergeItem;
}

public sealed class HeroInventoryDisassembleItem
{
    /// <summary>The piece in the bag; 0 for pieces that nobody wears.</summary>
    public int uniqueId;
    public int clientId;
    public int count;
}

public sealed class HeroInventoryMergeItem
{
    /// <summary>The piece in the bag that the better piece replaces; 0 if the better piece isn't put into the bag.</summary>
    public int uniqueId;
    public int clientId;
}

public sealed class HeroInventorBuyCellRequestTO : ModelTO
{
    public long heroId;
    public int row;
    public int column;
}

public sealed class HeroInventoryBuyCellResponseTO : ModelTO
{
    public int nextCellPrice;
}
