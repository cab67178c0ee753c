using VL2.Database;

namespace Server.Economy;

/// <summary>What heroes wear, and the grid in which they keep it.</summary>
public sealed class Gear : Row
{
    /// <summary>So many equal pieces become one of the next rarity.</summary>
    public required int merged;
    public required Rarity[] rarities;

    /// <summary>Drawing pieces, one or several together.</summary>
    public required Draw[] draws;
    public required Grid grid;
    public required Forge forge;

    public sealed class Rarity
    {
        public required HeroInventoryItemRarity rarity;

        /// <summary>The price of merging, and the level that the hero needs. The highest rarity has neither.</summary>
        public int mergeGold;
        public int mergeLevel;

        /// <summary>What remains of a piece that is taken apart.</summary>
        public required int spareParts;

        /// <summary>How often it is drawn, and how often it lies in a toolbox.</summary>
        public required float drawPercent;
        public required float toolboxPercent;
    }

    public sealed class Draw
    {
        public required int pieces;
        public required int spareParts;

        /// <summary>For those who have too few spare parts.</summary>
        public required int gems;
    }

    public sealed class Grid
    {
        /// <summary>Cells that are open from the start.</summary>
        public required int open;

        /// <summary>Cells that each of these levels of the hero opens.</summary>
        public required int[] levels;
        public required int cellsPerLevel;

        /// <summary>The first cell that is bought costs as much, the second twice, and so on.</summary>
        public required int cellGold;
    }

    /// <summary>
    /// Makes pieces of its own, each of the five rarities with its time and price. Level n reaches the rarity n - 1 and costs
    /// n times the glyphs.
    /// </summary>
    public sealed class Forge : Row
    {
        public required int levels;
        public required int levelGlyphs;
        public required float secondsPerGem;
        public required int[] seconds;
        public required int[] gold;

        /// <summary>Shards of each rarity.</summary>
        public required int[][] shards;
    }
}
