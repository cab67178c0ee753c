namespace VL2.ServerApi;

public sealed class MetaQuestClaimRewardTO : ModelTO
{
    public int id;
    public MetaQuestType type;
}
