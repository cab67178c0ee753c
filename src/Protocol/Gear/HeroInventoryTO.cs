using VL2.Database;

namespace VL2.ServerApi;

/// <summary>The bag of a hero. The piece that is theirs for good stands in the hero's record.</summary>
public sealed class HeroInventoryTO : ModelTO
{
    public WornItem[]? items = [];

    /// <summary>The worn pieces that come from a forge.</summary>
    public ForgedArtifact[]? forged = [];
    public LockedCell[]? locked = [];

    /// <summary>The price of the next cell.</summary>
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

/// <summary>What has changed in the bag of a hero. A piece that was moved or turned has gone out and come in.</summary>
public sealed class HeroInventorySyncRequestTO : ModelTO
{
    public int heroId;

    /// <summary>The pieces that go out, by their <see cref="PlacedItem.uniqueId"/>.</summary>
    [LongestList(HeroInventoryGrid.Rows * HeroInventoryGrid.Columns)] public long[]? @out;
    [LongestList(HeroInventoryGrid.Rows * HeroInventoryGrid.Columns)] public WornItem[]? @in;

    // Afterwards one sort of pieces can be taken apart, and several equal ones become a better one.
    public HeroInventoryDisassembleItem? disassembleItem;
    public HeroInventoryMergeItem? mergeItem;
}

public sealed class HeroInventoryDisassembleItem
{
    /// <summary>The piece in the bag that is meant; 0 for those that nobody wears.</summary>
    public int uniqueId;
    public int clientId;
    public int count;
}

public sealed class HeroInventoryMergeItem
{
    /// <summary>The piece in the bag whose place the better one takes; 0 if it goes to those that nobody wears.</summary>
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
