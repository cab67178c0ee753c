using Server.People;
using VL2.Database.Values;
using VL2.Gameplay;

namespace Server.Economy;

public sealed class Quests
{
    /// <summary>All that can be asked for.</summary>
    public required Goal[] goals;
    public required Tasks daily;
    public required Own own;

    /// <summary>The quests of the week. They open after so many daily ones, and then each day one.</summary>
    public required Weekly weekly;
    public required int dailyBeforeWeekly;
    public required Season season;

    /// <summary>Wins of a season, one step after the other.</summary>
    public required Step[] wins;
    public required Achievements achievements;

    /// <summary>How often somebody can have other quests in place of those that they don't like, and what further times cost.</summary>
    public required int freeChangesADay;
    public required Price change;
    public required Price changeAll;

    /// <summary>How many goals have an achievement, from the first on.</summary>
    public int achievementsCount => Math.Min(achievements.count, goals.Length);

    /// <returns>The goal that adds up the same counts; -1 if there is none.</returns>
    public int FindGoal(PlayerStatistic.Key[] counts) => Array.FindIndex(goals, goal => goal.counts.SequenceEqual(counts));

    /// <summary>One of the day's quests can be about a hero or a card that somebody has.</summary>
    public sealed class Own
    {
        /// <summary>How often somebody has to have won. Then they know what they have, and can take all of it along.</summary>
        public required int afterWins;

        /// <summary>How many hundredths of the day's quests are such ones, as long as no other is open.</summary>
        public required int percent;

        /// <summary>How many victories a match brings on average, and how often a card is cast there.</summary>
        public required float heroWins;
        public required float cardCasts;
    }

    /// <summary>Something that matches count.</summary>
    public sealed class Goal
    {
        /// <summary>The counts that are added up.</summary>
        [NeverNone] public required PlayerStatistic.Key[] counts;

        /// <summary>What a match brings on average. A quest asks for as much as some matches bring.</summary>
        public required float perMatch;

        /// <summary>Whether only those are asked for it who have done it before: not every battle has a place for it.</summary>
        public bool isRare;

        /// <summary>Trophies for whoever has done it for so long.</summary>
        public Honour[] honours = [];

        /// <summary>Victories, which the season counts in a chain of its own.</summary>
        internal bool isOfChain => counts is [PlayerStatistic.Key.MultiplayerWins];
    }

    public sealed class Honour
    {
        /// <summary>The level of the achievement that brings the trophy, from 1.</summary>
        public required int level;
        public required Trophy trophy;
    }

    public sealed class Season
    {
        [Limits(0, 10_000)] public required int count;

        /// <summary>How many days lie between two quests. The first opens with the season.</summary>
        [NeverNone, Limits(0, 10_000)] public required int everyDays;

        /// <summary>How many can be open at once, and how many more open earlier for whoever has the pass. While they are, none follows.</summary>
        public required int open;
        public required int openWithPass;

        /// <summary>What is asked for, one after the other and then again from the first.</summary>
        [NeverNone] public required Wish[] wishes;

        /// <summary>How many matches each quest of a season takes.</summary>
        internal int[] lengths => [.. Enumerable.Range(0, count).Select(number => wishes[number % wishes.Length].matches)];

        /// <param name="quest">A quest of the season. It can come from a time in which they were longer.</param>
        public Reward GetReward(Quest quest)
            => wishes.OrderByDescending(wish => wish.matches).FirstOrDefault(wish => wish.matches <= quest.matches, wishes[0]).reward;
    }

    public sealed class Wish
    {
        /// <summary>How many matches it takes.</summary>
        public required int matches;
        [NeverNone] public required Reward reward;
    }

    public sealed class Step
    {
        public required int wins;
        [NeverNone] public required Reward reward;
    }

    /// <summary>Quests whose tokens lead along a road of their own.</summary>
    public class Tasks
    {
        /// <summary>How many matches each task takes, and what it gives. The shortest comes first.</summary>
        [NeverNone] public required int[] matches;
        [NeverNone] public required Reward[] rewards;
        [NeverNone, Limits(0, 1_000_000)] public required int tokensPerStep;
        [NeverNone] public required Reward[] road;

        /// <param name="task">
        /// A task. It can come from a time in which there were others: the longest that is no longer than it says what it gives.
        /// </param>
        public Reward GetReward(Quest task) => rewards[Math.Max(0, Array.FindLastIndex(matches, length => length <= task.matches))];
    }

    public sealed class Weekly : Tasks
    {
        /// <summary>How many can be open at once. As long as they are, none follows.</summary>
        public required int open;
    }

    public sealed class Achievements
    {
        public required int count;

        /// <summary>How many matches each level takes.</summary>
        [NeverNone] public required int[] matches;

        /// <summary>What each level brings but the last ones.</summary>
        [NeverNone] public required Reward reward;

        /// <summary>What the last levels bring.</summary>
        public required Reward[] lateRewards;

        /// <param name="level">From 0.</param>
        public Reward GetReward(int level) => lateRewards.ElementAtOrDefault(level - matches.Length + lateRewards.Length) ?? reward;
    }
}
