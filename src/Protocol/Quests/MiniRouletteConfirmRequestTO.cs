namespace VL2.ServerApi;

public sealed class MiniRouletteConfirmRequestTO : ModelTO
{
    public int[]? excludedIndexes;
}
