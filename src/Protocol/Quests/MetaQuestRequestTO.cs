namespace VL2.ServerApi;

public sealed class MetaQuestRequestTO : ModelTO
{
    public long requestMask;
}
