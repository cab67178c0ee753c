namespace VL2.ServerApi;

/// <summary>Campaign results sent to the server.</summary>
public sealed class CampaignGamesTO : ModelTO
{
    public CampaignGameTO[]? items;

    /// <summary>Names the rules and records of this client. Some of the battles can be older.</summary>
    public string? exact;
}
