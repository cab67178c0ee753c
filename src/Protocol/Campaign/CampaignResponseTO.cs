namespace VL2.ServerApi;

public sealed class CampaignResponseTO : ModelTO
{
    public int gold;
    public int gems;
}
