namespace VL2.ServerApi;

public sealed class QuestsRequestTO : ModelTO
{
    public bool complete;
}

public sealed class QuestsResponseTO : ModelTO
{
    public QuestTO[]? quests;
    public DailyTO? daily;
    public int rerollPrice;
    [CountsDown] public long updateSecs;
    [CountsDown] public long secondsLeftForDaily;
    [CountsDown] public long secondsLeftForSeason;
    public QuestSettings? settings;
    public int seasonQueueSize;

    /// <summary>Seconds until the next season quest opens; 0 while the player still has a season quest to finish or its reward to take.</summary>
    [CountsDown] public long nextSeasonQuestSecs;
    public long freeReplaceLeftForSeason;
    public long replacePrice;

    public sealed class QuestTO : RewardedTO
    {
        /// <summary>The values of <see cref="clientId"/> for quests about victories with a certain hero, and about casts of a certain card.</summary>
        public const int OfHero = 101, OfCard = 102;

        public int id;
        public int clientId;
        public QuestSlot slot;
        public int difficulty;
        public int placeIndex;
        public bool pass;
        public bool rewarded;
        [CountsDown] public long secs;
        public int progress;
        public int maxProgress;
        [CountsDown] public long secondsLeft;
        public long freeReplaceLeftForSeason;
        public int questPoints;

        /// <summary>How many tokens the quest brings for the road of the daily quests.</summary>
        public int dailyTokens;
        public bool premium;
        public int heroId;
        public int skillId;
        public int skillType;

        /// <summary>The match counters that are added up for this quest, as values of <see cref="VL2.Gameplay.PlayerStatistic.Key"/>.</summary>
        public int[]? counts;
    }

    public sealed class DailyTO : ModelTO
    {
        public int index;
        [CountsDown] public long secs;
        public Item[]? items;

        public sealed class Item : RewardedTO
        {
            public int questPoints;
        }
    }

    public sealed class QuestSettings : ModelTO
    {
        public int dailySlots;
        public int weeklySlots;
        public int seasonSlots;
        public int seasonSlotsPass;
    }
}

/// <summary>The group to which a quest belongs.</summary>
public enum QuestSlot
{
    DAILY = 0,
    WEEKLY = 1,
    SEASON = 2,
    COMPLEX = 3,
}

public sealed class QuestTakeResponseTO : ModelTO
{
    public DropItemResponseTO[]? drops;
    public QuestsResponseTO.QuestTO? quest;
    public int questPoints;
}

public sealed class QuestRerollResponseTO : ModelTO
{
    public int price;
    public QuestsResponseTO.QuestTO? quest;
}

public sealed class DailyTakeTO : ModelTO
{
    public bool x2;
}

public sealed class DailyTakeResponseTO : ModelTO
{
    public QuestsResponseTO.DailyTO? daily;
    public DropItemResponseTO[]? drops;
    public int questPoints;
}

public sealed class TierAwardRequestTO : ModelTO
{
    public int tierId;
}

public sealed class TierAwardTO : ModelTO
{
    public DropItemResponseTO[]? drops;
}
