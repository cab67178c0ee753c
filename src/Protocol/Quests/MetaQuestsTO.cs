namespace VL2.ServerApi;

public sealed class MetaQuestRequestTO : ModelTO
{
    public long requestMask;
}

/// <summary>The kinds of meta quests that a client asks for.</summary>
[Flags]
public enum MetaQuestsRequestMask
{
    Daily = 1,
    Weekly = 2,
    Achievements = 4,
    Full = -1,
}

/// <summary>The weekly quests, the achievements, and the reward roads of the day and the week.</summary>
public sealed class MetaQuestsTO : ModelTO
{
    public MetaQuestTO[]? dailyQuests;
    public GloryPathStepTO[]? dailyGloryPath;
    public MetaQuestTO[]? weeklyQuests;
    public GloryPathStepTO[]? weeklyGloryPath;
    public MetaQuestTO[]? achievements;
    [CountsDown] public long secondsLeftForDaily;
    [CountsDown] public long secondsLeftForWeekly;
    public int weeklyTokens;
    public int dailyTokens;
    public int gamesToUnlockDailyQuest;
    public int gamesCompleted;
    public int dailyQuestsToUnlockWeeklyQuest;
    public int dailyQuestsCompleted;

    public sealed class MetaQuestTO : ModelTO
    {
        public long id;
        public int clientId;
        public MetaQuestType type;
        public int difficulty;
        public bool rewarded;
        public int progress;
        public int descriptionValue;
        public int maxProgress;
        public CargoTO[]? rewards;
        public int placeIndex;
        public int heroId;
        public int campaign;
        public int levels;
        public int currentLevel;

        /// <summary>
        /// The match counters that are added up for an achievement, as values of <see cref="VL2.Gameplay.PlayerStatistic.Key"/>; null for other
        /// quests.
        /// </summary>
        public int[]? counts;
    }

    public sealed class GloryPathStepTO : RewardedTO
    {
        public int tokens;
        public bool claimed;
    }
}

public enum MetaQuestType
{
    FULL = 0,
    DAILY = 1,
    WEEKLY = 2,
    ACHIEVEMENT = 3,
    NONE = 4,
}

public sealed class MetaQuestClaimRewardTO : ModelTO
{
    public int id;
    public MetaQuestType type;
}

public sealed class MetaQuestClaimChestTO : ModelTO
{
    public int step;
    public MetaQuestType type;
}
