namespace VL2.ServerApi;

public sealed class CampaignGameTO : ModelTO
{
    public int game;
    public int stars;
    public long time;
}
