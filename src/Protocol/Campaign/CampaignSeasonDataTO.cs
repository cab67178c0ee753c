namespace VL2.ServerApi;

/// <summary>Campaign seasons.</summary>
public sealed class CampaignSeasonDataTO : ModelTO
{
    public SeasonTO[]? seasons;

    public sealed class SeasonTO : ModelTO
    {
        public int id;
        public RewardTO[]? rewards;
        public RewardTO[]? paidRewards;
        public int stars;
        public CostTO? cost;
    }

    public sealed class RewardTO : ModelTO
    {
        public int id;
        public CargoTO? cargo;
        public int stars;
    }
}
