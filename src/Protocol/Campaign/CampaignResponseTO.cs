namespace VL2.ServerApi;

/// <summary>What a battle of a campaign has brought.</summary>
public sealed class CampaignResponseTO : ModelTO
{
    // For new stars, beside all that a match brings.
    public int gold;
    public int gems;
    public BattleDropTO? drop;
}
