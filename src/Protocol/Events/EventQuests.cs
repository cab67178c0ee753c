namespace VL2.ServerApi;

/// <summary>A quest of an event.</summary>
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

    /// <summary>The index of the quest's group in <see cref="ChallengesResponseTO.ChallengeItemTO.questGroups"/>.</summary>
    public int group;
}

/// <summary>Whether and when the quests of an event restart.</summary>
public enum LiveActivityQuestType
{
    /// <summary>Each quest can be done once.</summary>
    FINAL = 0,

    /// <summary>Each day adds another round of the same quests.</summary>
    RESETTABLE = 1,

    /// <summary>Another round of the quests is added as soon as all rewards are taken.</summary>
    REPEATABLE = 2,
}

public sealed class LiveActivityQuestClaimRewardTO : ModelTO
{
    public long liveActivityId;
    public long questId;
    public int rouletteId;
}
