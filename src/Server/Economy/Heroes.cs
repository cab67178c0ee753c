using VL2.Database.Values;

namespace Server.Economy;

public sealed class Heroes
{
    public required Hero[] all;

    /// <summary>What it takes to get from level 1 to 2, from level 2 to 3, and so on. The last entry leads to the highest level.</summary>
    [NotEmpty] public required Level[] levels;

    /// <summary>
    /// Each time a hero reaches a multiple of this level, the next of their <see cref="VL2.Database.HeroInfo.sharedModifiers"/> is unlocked.
    /// </summary>
    [NotEmpty] public required int bonusLevels;

    /// <summary>The reward road of each hero, rank by rank. A rank begins where the one before ends.</summary>
    [NotEmpty] public required Rank[] road;

    /// <summary>The price of each level of a skill in a hero's skill tree, in points that the hero's levels bring.</summary>
    [Limits(0, 1_000_000)] public required int[] tree;
    public required StrengthBalancing strength;

    public int topLevel => levels.Length + 1;

    /// <summary>How many road points a hero still needs for the rank that their next level requires.</summary>
    public int CountMissingPoints(People.OwnedHero hero)
    {
        var rank = hero.level < topLevel ? GetRank(hero.level + 1) : 1;
        return rank == 1 ? 0 : Math.Max(0, road[rank - 2].steps[^1].points - hero.roadPoints);
    }

    /// <summary>The rank that a hero needs for a level.</summary>
    public int GetRank(int level) => level < 2 ? 1 : levels[level - 2].rank;

    /// <summary>The gold for the next level of the player's best hero. If that hero has the highest level, the price of the last level.</summary>
    public int GetNextPrice(People.Person person)
    {
        var best = person.heroes.Select(hero => hero.level).DefaultIfEmpty(1).Max();
        return levels[Math.Min(levels.Length, best) - 1].gold;
    }

    public sealed class Hero
    {
        /// <summary>The number of the hero in <c>content/data/heroes</c>.</summary>
        public required int clientId;

        /// <summary>The player's level at which the hero joins.</summary>
        public required int unlockLevel;

        /// <summary>Whether the hero can only be won in events: they join at no level, and can't be bought.</summary>
        public bool onlyInEvents;

        /// <summary>Whether all players at this level have the hero.</summary>
        public bool HasJoinedAt(int level) => !onlyInEvents && unlockLevel <= level;
    }

    public sealed class Level
    {
        public required int gold;
        [Limits(0, 10_000_000)] public required int souls;

        /// <summary>Points for the hero's skill tree.</summary>
        [Limits(0, 1_000_000)] public required int treePoints;

        /// <summary>The rank that the hero needs to reach the next level.</summary>
        public required int rank;

        /// <summary>The reward for reaching the next level.</summary>
        public Reward reward = [];
    }

    public sealed class Rank
    {
        [NotEmpty] public required Step[] steps;
    }

    public sealed class Step
    {
        public required int points;
        [NotEmpty] public required Reward free;

        /// <summary>What players with the rank's pass get in addition.</summary>
        [NotEmpty] public required Reward pass;
    }

    /// <summary>How much of the players' progress counts in matches with other people.</summary>
    public sealed class StrengthBalancing
    {
        /// <summary>How far heroes stay ahead of the lowest hero level in the match, in percent of their real lead.</summary>
        public required float sharedPercent;

        /// <summary>The range to which the levels of cards are limited.</summary>
        public required int lowestCardLevel;
        public required int highestCardLevel;
    }
}
