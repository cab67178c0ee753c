using VL2.Database;

namespace Server.Economy;

/// <summary>What heroes wear, and the grid in which they keep it.</summary>
public sealed class Gear
{
    /// <summary>So many equal pieces become one of the next rarity.</summary>
    public required int merged;
    public required Rarity[] rarities;

    /// <summary>Drawing pieces, one or several together.</summary>
    public required Draw[] draws;
    public required Grid grid;
    public required Forge forge;

    /// <summary>Whoever can merge others to a piece can wear it, too.</summary>
    public int GetLevel(HeroInventoryItemRarity rarity) => rarity == 0 ? 1 : rarities[(int)rarity - 1].mergeLevel;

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
        [NeverNone] public required int[] levels;
        [NeverNone] public required int cellsPerLevel;

        /// <summary>The first cell that is bought costs as much, the second twice, and so on.</summary>
        public required int cellGold;
    }

    /// <summary>Makes artifacts. Each level reaches another rarity as long as there is one, and leaving level n costs n times the glyphs.</summary>
    public sealed class Forge
    {
        public required int levels;
        public required int levelGlyphs;

        /// <summary>Each level after the first takes so much of its time and of its gold off.</summary>
        public int levelPercentOff;

        /// <summary>All that lead from a level to the last one.</summary>
        public int CountGlyphs(int level) => Enumerable.Range(level, Math.Max(0, levels - level)).Sum() * levelGlyphs;

        /// <summary>For any artifact, at the first level.</summary>
        public required int seconds;

        /// <summary>So many of the artifact's own rarity.</summary>
        public required int shards;

        /// <summary>For each rarity, at the first level.</summary>
        public required int[] gold;

        /// <summary>For each rarity that is put together from parts: so much better a number of a card becomes.</summary>
        [NeverNone] public required float[] percent;

        /// <summary>So many artifacts have room that nobody wears.</summary>
        public required int places;

        /// <summary>The first place that is bought costs as much, the second twice, and so on.</summary>
        public required int placeGold;
        public required ChestWork chest;

        public HeroInventoryItemRarity GetBest(int level) => (HeroInventoryItemRarity)(int.Min(level, gold.Length) - 1);

        public int GetSeconds(int level) => Lower(seconds, level);

        public int GetGold(int level, HeroInventoryItemRarity rarity) => Lower(gold[(int)rarity], level);

        private int Lower(int first, int level) => first * (100 - (level - 1) * levelPercentOff) / 100;
    }

    /// <summary>A simple chest becomes a better one. It takes less than a day: who comes each evening finds it ready.</summary>
    public sealed class ChestWork
    {
        public required ChestKind takes;
        public required ChestKind gives;
        public required int hours;
    }
}
