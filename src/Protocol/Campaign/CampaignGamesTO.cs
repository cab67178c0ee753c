namespace VL2.ServerApi;

/// <summary>Campaign results sent to the server.</summary>
public sealed class CampaignGamesTO : ModelTO
{
    /// <summary>So many can be played again within one call. Older ones can't at all, so any number of them can come along.</summary>
    public const int Most = 8;

    public CampaignGameTO[]? items;

    /// <summary>Names the rules and records of this client. Some of the battles can be older.</summary>
    public string? exact;
}
