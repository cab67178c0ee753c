namespace VL2.ServerApi;

/// <summary>The campaigns, with everything that is the same for all players. Each campaign is a season.</summary>
public sealed class CampaignSeasonDataTO : ModelTO
{
    public SeasonTO[]? seasons;

    /// <summary>What each victory brings, with or without a new medal.</summary>
    public int goldOfVictory;

    /// <summary>What each medal of a map brings, from the first to the last.</summary>
    public StarTO[]? stars;

    public sealed class StarTO : ModelTO
    {
        public int gold;
        public int gems;
    }

    public sealed class SeasonTO : ModelTO
    {
        public int id;
        public RewardTO[]? rewards;

        /// <summary>A second reward beside each of the others, for those who have bought them.</summary>
        public RewardTO[]? paidRewards;

        /// <summary>Sells all paid rewards; null if there are none.</summary>
        public ProductTO? treasure;

        /// <summary>The medals that can be won there.</summary>
        public int stars;

        /// <summary>Opens the campaign early for players who don't want to wait; null if everybody can play it.</summary>
        public ProductTO? gate;

        /// <summary>How many medals of earlier campaigns open this one.</summary>
        public int starsToOpen;
    }

    public sealed class RewardTO : RewardedTO
    {
        public int id;
        public int stars;
    }
}
