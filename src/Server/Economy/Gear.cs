using VL2.Database;
using VL2.Database.Values;

namespace Server.Economy;

/// <summary>The gear of heroes, and the grid in which they wear it.</summary>
public sealed class Gear
{
    /// <summary>How many equal pieces are merged into one of the next rarity.</summary>
    public required int merged;
    public required Rarity[] rarities;

    /// <summary>The ways to draw pieces, one or several at once.</summary>
    public required Draw[] draws;
    public required Grid grid;
    public required Forge forge;

    /// <summary>The level at which a hero can wear pieces of a rarity, and merge pieces of the rarity below into them.</summary>
    public int GetLevel(HeroInventoryItemRarity rarity) => rarity == 0 ? 1 : rarities[(int)rarity - 1].mergeLevel;

    public sealed class Rarity
    {
        public required HeroInventoryItemRarity rarity;

        /// <summary>The price of merging into the next rarity, and the level that the hero needs for it. The highest rarity has neither.</summary>
        public int mergeGold;
        public int mergeLevel;

        /// <summary>What taking a piece apart brings.</summary>
        [Limits(0, 1_000_000)] public required int spareParts;

        /// <summary>The chances that a piece has this rarity: a piece that the player draws, and a piece from a toolbox.</summary>
        public required float drawPercent;
        public required float toolboxPercent;
    }

    public sealed class Draw
    {
        [Limits(1, 1000)] public required int pieces;
        public required int spareParts;

        /// <summary>The price in gems, which players can pay instead of the spare parts.</summary>
        public required int gems;
    }

    public sealed class Grid
    {
        /// <summary>How many cells are open from the start.</summary>
        public required int open;

        /// <summary>The hero levels from which further cells can be bought.</summary>
        [NotEmpty] public required int[] levels;
        [NotEmpty, Limits(0, 1000)] public required int cellsPerLevel;

        /// <summary>The price of the first cell that a player buys. The second costs twice as much, the third three times, and so on.</summary>
        [Limits(0, 10_000_000)] public required int cellGold;
    }

    /// <summary>
    /// The forge makes artifacts. Each level unlocks the next rarity, as long as there is one. Getting from level n to the next one costs n times
    /// <see cref="levelGlyphs"/>.
    /// </summary>
    public sealed class Forge
    {
        [Limits(0, 10_000)] public required int levels;
        [Limits(0, 100_000)] public required int levelGlyphs;

        /// <summary>By how many percent each level after the first lowers the time and the gold for an artifact.</summary>
        public int levelPercentOff;

        /// <summary>How many glyphs it takes to get from a level to the last one.</summary>
        public int CountGlyphs(int level) => Enumerable.Range(level, Math.Max(0, levels - level)).Sum() * levelGlyphs;

        /// <summary>How long it takes to make any artifact at the first level.</summary>
        public required int seconds;

        /// <summary>How many shards an artifact takes, all of its own rarity.</summary>
        [Limits(0, 1_000_000)] public required int shards;

        /// <summary>What an artifact of each rarity costs at the first level.</summary>
        public required int[] gold;

        /// <summary>
        /// By how many percent a forged artifact improves one value of a skill, for each rarity from the lowest on. Higher rarities aren't listed,
        /// since their artifacts are predefined.
        /// </summary>
        [NotEmpty] public required float[] percent;

        /// <summary>How many places everybody has for artifacts that no hero wears.</summary>
        public required int places;

        /// <summary>The price of the first place that a player buys. The second costs twice as much, the third three times, and so on.</summary>
        [Limits(0, 10_000_000)] public required int placeGold;
        public required ChestUpgrade chest;

        public HeroInventoryItemRarity GetBest(int level) => (HeroInventoryItemRarity)(int.Min(level, gold.Length) - 1);

        public int GetSeconds(int level) => Lower(seconds, level);

        public int GetGold(int level, HeroInventoryItemRarity rarity) => Lower(gold[(int)rarity], level);

        private int Lower(int first, int level) => (int)(first * (100L - (level - 1) * levelPercentOff) / 100);
    }

    /// <summary>A chest that players leave in the forge becomes one of another kind after some hours.</summary>
    public sealed class ChestUpgrade
    {
        public required ChestKind takes;
        [NotEmpty] public required ChestKind gives;
        public required int hours;
    }
}
