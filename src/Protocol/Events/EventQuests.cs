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
}

public sealed class LiveActivityQuestClaimRewardTO : ModelTO
{
    public long liveActivityId;
    public long questId;
    public int rouletteId;
}
