namespace VL2.ServerApi;

public sealed class SpinRouletteRequestTO : ModelTO
{
    public long liveActivityId;
    public int rouletteId;
    public int spinAmount;
    public int spinTypeOrdinal;
}
