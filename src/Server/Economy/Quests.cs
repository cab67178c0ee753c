using Server.People;
using VL2.Gameplay;

namespace Server.Economy;

public sealed class Quests
{
    /// <summary>What can be asked for.</summary>
    public required Goal[] goals;
    public required Tasks daily;

    /// <summary>They open after so many daily ones.</summary>
    public required Tasks weekly;
    public required int dailyBeforeWeekly;
    public required Season season;

    /// <summary>Wins of a season, one step after the other.</summary>
    public required Step[] wins;
    public required Achievements achievements;

    /// <summary>Other quests instead of those that somebody doesn't like.</summary>
    public required int freeChangesADay;
    public required Price change;
    public required Price changeAll;

    /// <returns>The goal that adds up the same counts; -1 if there is none.</returns>
    public int FindGoal(PlayerStatistic.Key[] counts) => Array.FindIndex(goals, goal => goal.counts.SequenceEqual(counts));

    /// <summary>Something that matches count.</summary>
    public sealed class Goal
    {
        /// <summary>The counts that are added up.</summary>
        public required PlayerStatistic.Key[] counts;

        /// <summary>What a match brings on average. A quest asks for as much as some matches bring.</summary>
        public required float perMatch;

        /// <summary>For whoever has done it for so long.</summary>
        public Honour[] honours = [];

        /// <summary>Victories, which the season counts in a chain of its own.</summary>
        internal bool isOfChain => counts is [PlayerStatistic.Key.MultiplayerWins];
    }

    public sealed class Honour
    {
        /// <summary>Of the achievement, from 1.</summary>
        public required int level;
        public required Trophy trophy;
    }

    public sealed class Season
    {
        public required int count;

        /// <summary>So many are open at once, and some more with the pass.</summary>
        public required int open;
        public required int openWithPass;

        /// <summary>How many matches each of them takes.</summary>
        public required int matches;

        /// <summary>For each.</summary>
        public required Reward reward;
    }

    public sealed class Step
    {
        public required int wins;
        public required Reward reward;
    }

    /// <summary>Quests whose tokens lead along a road of their own.</summary>
    public sealed class Tasks
    {
        /// <summary>How many matches each task takes, and what it gives.</summary>
        public required int[] matches;
        public required Reward[] rewards;
        public required int tokensPerStep;
        public required Reward[] road;

        /// <param name="task">It can come from a time in which there were more of them: those of the same length give the same.</param>
        public Reward GetReward(Quest task) => rewards[Math.Max(0, Array.IndexOf(matches, task.matches))];
    }

    public sealed class Achievements
    {
        public required int count;

        /// <summary>How many matches each level takes.</summary>
        public required int[] matches;

        /// <summary>For each level.</summary>
        public required Reward reward;
    }
}
