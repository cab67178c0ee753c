namespace VL2.ServerApi;

public sealed class MiniRouletteConfirmRequestTO : ModelTO
{
    public long liveActivityId;
    public int[]? excludedIndexes;
}
