namespace VL2.ServerApi;

/// <summary>Request for a hero's season reward.</summary>
public sealed class SeasonHeroRewardTO : ModelTO
{
    public int seasonId;
    public int heroId;
}
