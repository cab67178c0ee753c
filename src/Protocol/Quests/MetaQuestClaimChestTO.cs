namespace VL2.ServerApi;

public sealed class MetaQuestClaimChestTO : ModelTO
{
    public int step;
    public MetaQuestType type;
}
