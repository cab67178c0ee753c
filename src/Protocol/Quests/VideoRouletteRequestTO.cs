namespace VL2.ServerApi;

/// <summary>Request for a spin paid by an advert.</summary>
public sealed class VideoRouletteRequestTO : ModelTO
{
    public int srcId;
    public long idx;
    public bool nv;
    public long liveActivityId;
    public int rouletteId;
}
