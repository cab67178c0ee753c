namespace VL2.ServerApi;

/// <summary>The rules for heroes that are the same for all players, such as the prices of their levels.</summary>
public sealed class HeroResponseTO : ModelTO
{
    public Hero[]? heroes;

    public sealed class Hero
    {
        public int clientId;
        public bool unlocked;
        public HeroLevelUpgrade[]? upgrades;
        public int[]? exp;
        public int runes;
        public int unlockLevel;

        /// <summary>The price to get the hero before the player has reached the <see cref="unlockLevel"/>.</summary>
        public CostTO[]? joinCosts;
        public HeroTrophyRoad? trophyRoad;

        /// <summary>One level of a hero.</summary>
        public sealed class HeroLevelUpgrade
        {
            public int level;
            public int requiredRank;
            public int modifier;
            public CostTO[]? upgradeCosts;
            public CargoTO[]? rewards;
            public int skillPoints;
        }

        public sealed class HeroTrophyRoad
        {
            public Rank[]? ranks;

            public sealed class Rank
            {
                public Step[]? steps;

                /// <summary>The product that opens the paid rewards of these steps.</summary>
                public ProductTO? pass;
            }

            [LeavesOutNulls]
            public sealed class Step : RoadStepTO;
        }
    }
}
