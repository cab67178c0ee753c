namespace VL2.ServerApi;

/// <summary>What each kind of chest can contain in each league.</summary>
public sealed class ChestsConfigTO : ModelTO
{
    public ChestConfigTO[]? chestConfigs;

    // How many more copies of cards each chest contains for newcomers, and until which victory.
    public int newcomerCopies;
    public int newcomerVictories;

    /// <summary>What one kind of chest can contain in one league.</summary>
    public sealed class ChestConfigTO : ModelTO
    {
        public int id;
        public int clientId;
        public int league;
        public string? description;
        public ChestResourceConfig? gold;
        public ChestResourceConfig? gems;
        public ChestResourceConfig? runes;
        public ChestResourceConfig? spareParts;
        public ChestResourceConfig? glyphs;

        /// <summary>Shards of each rarity, the most common ones first.</summary>
        public ChestResourceConfig[]? shards;

        public ChestCardsConfig? cards;
        public ChestCardsConfig? boosters;
        public ChestHeroesConfig? heroes;
        public ChestSoulsConfig? souls;
        public ChestInventoryConfig? inventory;

        /// <summary>Other rewards that are always in the chest.</summary>
        public CargoTO[]? others;

        public sealed class ChestResourceConfig : ModelTO
        {
            public int chance;
            public int min;
            public int max;
        }

        public sealed class ChestCardsConfig : ModelTO
        {
            public int min;
            public int max;
            public int kindsMin;
            public int kindsMax;
            public ChestNewCardsPoolConfig? newCards;
        }

        public sealed class ChestNewCardsPoolConfig : ModelTO
        {
            public int maxTotal;
            public int firstCardChance;
            public Entry[]? pool;

            public sealed class Entry
            {
                public int[]? skills;
                public int[]? chances;
            }
        }

        public sealed class ChestHeroesConfig : ModelTO
        {
            public int maxTotal;
            public Entry[]? pool;

            public sealed class Entry
            {
                public int[]? ids;
                public int[]? chances;
            }
        }

        public sealed class ChestSoulsConfig : ModelTO
        {
            public int min;
            public int max;
            public int kindsMin;
            public int kindsMax;
        }

        public sealed class ChestInventoryConfig : ModelTO
        {
            public long heroId;
            public Rarities[]? rarities;
            public int[]? firstItems;

            public sealed class Rarities
            {
                public int id;
                public string? rarity;
            }
        }
    }
}
