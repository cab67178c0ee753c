using VL2.Database.Values;

namespace Server.Economy;

public sealed class Heroes
{
    public required Hero[] all;

    /// <summary>What it takes to leave level 1, 2, 3 and so on. The level above the last one is the highest.</summary>
    [NeverNone] public required Level[] levels;

    /// <summary>How many levels of a hero bring the next of their <see cref="VL2.Database.HeroInfo.sharedModifiers"/>.</summary>
    [NeverNone] public required int bonusLevels;

    /// <summary>The road of each hero, rank by rank. A rank begins where the one before ends.</summary>
    [NeverNone] public required Rank[] road;

    /// <summary>The price of each level of a skill in any hero's own tree, in points that the hero's levels bring.</summary>
    [Limits(0, 1_000_000)] public required int[] tree;
    public required Strength strength;

    public int topLevel => levels.Length + 1;

    /// <summary>How many points a hero is short of the rank that their next level needs; 0 if none is missing.</summary>
    public int CountMissingPoints(People.OwnedHero hero)
    {
        var rank = hero.level < topLevel ? GetRank(hero.level + 1) : 1;
        return rank == 1 ? 0 : Math.Max(0, road[rank - 2].steps[^1].points - hero.roadPoints);
    }

    /// <summary>The rank that a hero needs for a level.</summary>
    public int GetRank(int level) => level < 2 ? 1 : levels[level - 2].rank;

    /// <summary>The gold for the next level of somebody's best hero, or for the last one if that is at the top.</summary>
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

        /// <summary>Whether the hero joins at no level, and can't be bought either: people win them in events.</summary>
        public bool onlyInEvents;

        /// <summary>Whether everybody of that level has the hero.</summary>
        public bool HasJoinedAt(int level) => !onlyInEvents && unlockLevel <= level;
    }

    public sealed class Level
    {
        public required int gold;
        [Limits(0, 10_000_000)] public required int souls;

        /// <summary>Points for the hero's own tree.</summary>
        [Limits(0, 1_000_000)] public required int treePoints;

        /// <summary>The rank that the hero needs before this level.</summary>
        public required int rank;

        /// <summary>What lies there for whoever reaches the next one.</summary>
        public Reward reward = [];
    }

    public sealed class Rank
    {
        [NeverNone] public required Step[] steps;
    }

    public sealed class Step
    {
        public required int points;
        [NeverNone] public required Reward free;

        /// <summary>What the pass of the rank gives beside it.</summary>
        [NeverNone] public required Reward pass;
    }

    /// <summary>
    /// How much of what somebody has reached counts where they meet others. Ranks, trees and bonuses aren't named here: they count as far as
    /// everybody in the match has them.
    /// </summary>
    public sealed class Strength
    {
        /// <summary>How many hundredths of their lead over the lowest level heroes keep.</summary>
        public required float sharedPercent;

        /// <summary>Card levels below and above count as these.</summary>
        public required int lowestCardLevel;
        public required int highestCardLevel;
    }
}
