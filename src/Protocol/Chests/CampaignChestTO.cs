namespace VL2.ServerApi;

/// <summary>Request to open a campaign chest.</summary>
public sealed class CampaignChestTO : ModelTO
{
    public int seasonId;
    public int id;
}
