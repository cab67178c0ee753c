namespace VL2.ServerApi;

/// <summary>Something that an event asks for.</summary>
public sealed class QuestItemTO : ModelTO
{
    public long id;
    public int clientId;
    public CargoTO[]? rewards;
    public int progress;
    public int maxProgress;
    public bool rewarded;
    public int descriptionValue;
    public int heroId;
    public int campaign;

    /// <summary>The place of its group in <see cref="ChallengesResponseTO.ChallengeItemTO.questGroups"/>.</summary>
    public int group;
}

/// <summary>Whether the quests of an event begin anew.</summary>
public enum LiveActivityQuestType
{
    /// <summary>There is each of them once.</summary>
    FINAL = 0,

    /// <summary>Each day brings all of them again.</summary>
    RESETTABLE = 1,

    /// <summary>They come again as soon as all are taken.</summary>
    REPEATABLE = 2,
}

public sealed class LiveActivityQuestClaimRewardTO : ModelTO
{
    public long liveActivityId;
    public long questId;
    public int rouletteId;
}
