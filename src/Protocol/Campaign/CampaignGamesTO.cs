namespace VL2.ServerApi;

/// <summary>Campaign results sent to the server.</summary>
public sealed class CampaignGamesTO : ModelTO
{
    public CampaignGameTO[]? items;
}
