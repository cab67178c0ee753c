namespace VL2.ServerApi;

/// <summary>Campaign results sent to the server.</summary>
public sealed class CampaignGamesTO : ModelTO
{
    /// <summary>
    /// So many can be told at once: each has to be played again. Of those from before an update, which can't be, no more are believed.
    /// </summary>
    public const int Most = 8;

    [LongestList(Most)]
    public CampaignGameTO[]? items;

    /// <summary>Names the rules and records of this client. Some of the battles can be older.</summary>
    public string? exact;
}
