using VL2.Database;
using VL2.Database.Values;

namespace Server.Economy;

/// <summary>What heroes wear, and the grid in which they keep it.</summary>
public sealed class Gear
{
    /// <summary>How many equal pieces become one of the next rarity.</summary>
    public required int merged;
    public required Rarity[] rarities;

    /// <summary>The ways to draw pieces, one or several together.</summary>
    public required Draw[] draws;
    public required Grid grid;
    public required Forge forge;

    /// <summary>The level that a hero needs for a rarity. Whoever can merge others to a piece can wear it, too.</summary>
    public int GetLevel(HeroInventoryItemRarity rarity) => rarity == 0 ? 1 : rarities[(int)rarity - 1].mergeLevel;

    public sealed class Rarity
    {
        public required HeroInventoryItemRarity rarity;

        /// <summary>The price of merging, and the level that the hero needs. The highest rarity has neither.</summary>
        public int mergeGold;
        public int mergeLevel;

        /// <summary>What remains of a piece that is taken apart.</summary>
        [Limits(0, 1_000_000)] public required int spareParts;

        /// <summary>How often it is drawn, and how often it lies in a toolbox.</summary>
        public required float drawPercent;
        public required float toolboxPercent;
    }

    public sealed class Draw
    {
        [Limits(1, 1000)] public required int pieces;
        public required int spareParts;

        /// <summary>What the same costs for those who have too few spare parts.</summary>
        public required int gems;
    }

    public sealed class Grid
    {
        /// <summary>Cells that are open from the start.</summary>
        public required int open;

        /// <summary>Cells that each of these levels of the hero opens.</summary>
        [NeverNone] public required int[] levels;
        [NeverNone, Limits(0, 1000)] public required int cellsPerLevel;

        /// <summary>What the first cell costs that is bought. The second costs twice as much, and so on.</summary>
        [Limits(0, 10_000_000)] public required int cellGold;
    }

    /// <summary>
    /// The forge makes artifacts. Each level reaches another rarity as long as there is one, and leaving level n costs n times the glyphs.
    /// </summary>
    public sealed class Forge
    {
        [Limits(0, 10_000)] public required int levels;
        [Limits(0, 100_000)] public required int levelGlyphs;

        /// <summary>How many hundredths of its time and of its gold each level after the first takes off.</summary>
        public int levelPercentOff;

        /// <summary>How many glyphs lead from a level to the last one.</summary>
        public int CountGlyphs(int level) => Enumerable.Range(level, Math.Max(0, levels - level)).Sum() * levelGlyphs;

        /// <summary>How long any artifact takes at the first level.</summary>
        public required int seconds;

        /// <summary>How many shards an artifact takes, of its own rarity.</summary>
        [Limits(0, 1_000_000)] public required int shards;

        /// <summary>What an artifact of each rarity costs at the first level.</summary>
        public required int[] gold;

        /// <summary>By how many hundredths an artifact makes a number of a card better, for each rarity that is put together from parts.</summary>
        [NeverNone] public required float[] percent;

        /// <summary>For how many artifacts that nobody wears there is room.</summary>
        public required int places;

        /// <summary>What the first place costs that is bought. The second costs twice as much, and so on.</summary>
        [Limits(0, 10_000_000)] public required int placeGold;
        public required ChestWork chest;

        public HeroInventoryItemRarity GetBest(int level) => (HeroInventoryItemRarity)(int.Min(level, gold.Length) - 1);

        public int GetSeconds(int level) => Lower(seconds, level);

        public int GetGold(int level, HeroInventoryItemRarity rarity) => Lower(gold[(int)rarity], level);

        private int Lower(int first, int level) => (int)(first * (100L - (level - 1) * levelPercentOff) / 100);
    }

    /// <summary>A simple chest becomes a better one. It takes less than a day: players who come each evening find it ready.</summary>
    public sealed class ChestWork
    {
        public required ChestKind takes;
        [NeverNone] public required ChestKind gives;
        public required int hours;
    }
}
