namespace VL2.ServerApi;

/// <summary>Request for one of the free spins.</summary>
public sealed class VideoRouletteRequestTO : ModelTO
{
    public int srcId;
    public long idx;
    public bool nv;
    public long liveActivityId;
    public int rouletteId;
}
