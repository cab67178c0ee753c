using Server.People;
using VL2.Database.Values;
using VL2.Gameplay;

namespace Server.Economy;

public sealed class Quests
{
    /// <summary>What quests can ask for.</summary>
    public required Goal[] goals;
    public required Tasks daily;
    public required PersonalQuests own;

    /// <summary>The weekly quests, and how many daily quests a player must finish before the first of them opens.</summary>
    public required Weekly weekly;
    public required int dailyBeforeWeekly;
    public required Season season;

    /// <summary>Rewards for the wins of a season, step by step.</summary>
    public required Step[] wins;
    public required Achievements achievements;

    /// <summary>
    /// How many quests can be replaced for free each day, what each further one costs, and what it costs to replace all daily quests.
    /// </summary>
    public required int freeChangesADay;
    public required Price change;
    public required Price changeAll;

    /// <summary>How many of the goals, counted from the first, are also achievements.</summary>
    public int achievementsCount => Math.Min(achievements.count, goals.Length);

    /// <returns>The index of the goal with these statistics; -1 if there is none.</returns>
    public int FindGoal(PlayerStatistic.Key[] counts) => Array.FindIndex(goals, goal => goal.counts.SequenceEqual(counts));

    /// <summary>One of the daily quests can be about a hero or a card that the player has.</summary>
    public sealed class PersonalQuests
    {
        /// <summary>How many victories a player needs before such a quest can appear.</summary>
        public required int afterWins;

        /// <summary>
        /// The chance in percent that a new daily quest is about a hero or a card. While such a quest is open, there is no second one.
        /// </summary>
        public required int percent;

        /// <summary>How many victories a match brings on average, and how often a card is cast in it.</summary>
        public required float heroWins;
        public required float cardCasts;
    }

    /// <summary>Something that is counted in matches, and that quests can ask for.</summary>
    public sealed class Goal
    {
        /// <summary>The statistics that are added up.</summary>
        [NotEmpty] public required PlayerStatistic.Key[] counts;

        /// <summary>How much an average match adds to the statistics. Quests multiply this by the number of matches that they should take.</summary>
        public required float perMatch;

        /// <summary>Whether quests ask for this only if the player has done it before: not every battle gives an opportunity.</summary>
        public bool isRare;

        /// <summary>Trophies for some levels of the achievement.</summary>
        public AchievementTrophy[] honours = [];

        /// <summary>Whether the goal counts victories, for which seasons have rewards of their own.</summary>
        internal bool isOfChain => counts is [PlayerStatistic.Key.MultiplayerWins];
    }

    public sealed class AchievementTrophy
    {
        /// <summary>The level of the achievement that brings the trophy, from 1.</summary>
        public required int level;
        public required Trophy trophy;
    }

    public sealed class Season
    {
        [Limits(0, 10_000)] public required int count;

        /// <summary>How many days after a quest the next one opens. The first opens with the season.</summary>
        [NotEmpty, Limits(0, 10_000)] public required int everyDays;

        /// <summary>How many quests can be open at once, and how many more with the pass.</summary>
        public required int open;
        public required int openWithPass;

        /// <summary>The length and the reward of each quest, in order. After the last entry, the list starts again.</summary>
        [NotEmpty] public required SeasonQuest[] wishes;

        /// <summary>How many matches each quest of a season takes.</summary>
        internal int[] lengths => [.. Enumerable.Range(0, count).Select(number => wishes[number % wishes.Length].matches)];

        /// <param name="quest">A quest of the season. Its length can be one that the tables no longer contain.</param>
        public Reward GetReward(Quest quest)
            => wishes.OrderByDescending(entry => entry.matches).FirstOrDefault(entry => entry.matches <= quest.matches, wishes[0]).reward;
    }

    public sealed class SeasonQuest
    {
        /// <summary>How many matches the quest takes.</summary>
        public required int matches;
        [NotEmpty] public required Reward reward;
    }

    public sealed class Step
    {
        public required int wins;
        [NotEmpty] public required Reward reward;
    }

    /// <summary>Quests that bring tokens, which unlock further rewards step by step.</summary>
    public class Tasks
    {
        /// <summary>How many matches each task takes, and its reward, from the shortest task to the longest.</summary>
        [NotEmpty] public required int[] matches;
        [NotEmpty] public required Reward[] rewards;
        [NotEmpty, Limits(0, 1_000_000)] public required int tokensPerStep;
        [NotEmpty] public required Reward[] road;

        /// <param name="task">A task. If the tables no longer contain its length, it brings the reward of the next shorter one.</param>
        public Reward GetReward(Quest task) => rewards[Math.Max(0, Array.FindLastIndex(matches, length => length <= task.matches))];
    }

    public sealed class Weekly : Tasks
    {
        /// <summary>How many weekly quests can be open at once.</summary>
        public required int open;
    }

    public sealed class Achievements
    {
        public required int count;

        /// <summary>How many matches each level takes, counted from the player's first match.</summary>
        [NotEmpty] public required int[] matches;

        /// <summary>The reward of each level except the last ones.</summary>
        [NotEmpty] public required Reward reward;

        /// <summary>The rewards of the last levels.</summary>
        public required Reward[] lateRewards;

        /// <param name="level">From 0.</param>
        public Reward GetReward(int level) => lateRewards.ElementAtOrDefault(level - matches.Length + lateRewards.Length) ?? reward;
    }
}
