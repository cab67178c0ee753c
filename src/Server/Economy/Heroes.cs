namespace Server.Economy;

public sealed class Heroes
{
    public required Hero[] all;

    /// <summary>What it takes to leave level 1, 2, 3 and so on. The level above the last one is the highest.</summary>
    public required Level[] levels;

    /// <summary>Every so many levels a hero gets a bonus.</summary>
    public required Bonus bonus;

    /// <summary>The road of each hero, rank by rank. A rank begins where the one before ends.</summary>
    public required Rank[] road;
    public required Tree tree;
    public required Strength strength;

    public int topLevel => levels.Length + 1;

    public sealed class Hero
    {
        /// <summary>The number of the hero in <c>content/data/heroes</c>.</summary>
        public required int clientId;

        /// <summary>The player's level at which the hero joins.</summary>
        public required int unlockLevel;
    }

    public sealed class Level
    {
        public required int gold;
        public required int souls;

        /// <summary>Points for the hero's tree.</summary>
        public required int treePoints;

        /// <summary>The rank that the hero needs before.</summary>
        public required int rank;
    }

    public sealed class Bonus : Row
    {
        public required int everyLevels;
    }

    public sealed class Rank
    {
        public required Step[] steps;
    }

    public sealed class Step
    {
        public required int points;
        public required Reward free;

        /// <summary>What the pass of the rank gives beside it.</summary>
        public required Reward pass;
    }

    /// <summary>A small tree of skills, the same for all heroes.</summary>
    public sealed class Tree : Row
    {
        public required int nodes;

        /// <summary>The points for each level of a node.</summary>
        public required int[] points;
    }

    /// <summary>How much of what somebody has reached counts in a battle.</summary>
    public sealed class Strength : Row
    {
        /// <summary>What each level of a hero adds where nobody else plays.</summary>
        public required float levelPercent;

        /// <summary>With others all count as the lowest hero, plus this part of the difference.</summary>
        public required float sharedPercent;

        /// <summary>With others card levels below and above count as these.</summary>
        public required int lowestCardLevel;
        public required int highestCardLevel;
    }
}
