namespace VL2.ServerApi;

/// <summary>Request to open a campaign chest.</summary>
public sealed class CampaignChestTO : ModelTO
{
    /// <summary>In place of one chest: all that wait in this campaign.</summary>
    public const int All = 0;

    public int seasonId;
    public int id;
}
