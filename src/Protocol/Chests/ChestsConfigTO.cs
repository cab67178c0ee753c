namespace VL2.ServerApi;

/// <summary>Chest configurations of the current player.</summary>
public sealed class ChestsConfigTO : ModelTO
{
    public ChestConfigTO[]? chestConfigs;

    /// <summary>What one chest can contain.</summary>
    public sealed class ChestConfigTO : ModelTO
    {
        public int id;
        public int clientId;
        public int league;
        public string? description;
        public TarvelChestResourceConfig? gold;
        public TarvelChestResourceConfig? gems;
        public TarvelChestResourceConfig? runes;
        public TarvelChestResourceConfig? spareParts;
        public TarvelChestCardsConfig? cards;
        public TarvelChestCardsConfig? boosters;
        public TarvelChestHeroesConfig? heroes;
        public TarvelChestSoulsConfig? souls;
        public TarvelChestInventoryConfig? inventory;

        public sealed class TarvelChestResourceConfig : ModelTO
        {
            public int chance;
            public int min;
            public int max;
        }

        public sealed class TarvelChestCardsConfig : ModelTO
        {
            public int min;
            public int max;
            public int kindsMin;
            public int kindsMax;
            public TarvelChestNewCardsPoolConfig? newCards;
        }

        public sealed class TarvelChestNewCardsPoolConfig : ModelTO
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

        public sealed class TarvelChestHeroesConfig : ModelTO
        {
            public int maxTotal;
            public Entry[]? pool;

            public sealed class Entry
            {
                public int[]? ids;
                public int[]? chances;
            }
        }

        public sealed class TarvelChestSoulsConfig : ModelTO
        {
            public int min;
            public int max;
            public int kindsMin;
            public int kindsMax;
        }

        public sealed class TarvelChestInventoryConfig : ModelTO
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
