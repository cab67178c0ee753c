namespace VL2.ServerApi;

public sealed class LiveActivityQuestClaimRewardTO : ModelTO
{
    public long liveActivityId;
    public long questId;
    public int rouletteId;
}
