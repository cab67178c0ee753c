namespace VL2.ServerApi;

/// <summary>All campaigns, without the player's progress. They are called seasons here.</summary>
public sealed class CampaignSeasonDataTO : ModelTO
{
    public SeasonTO[]? seasons;

    // The gold and the souls for a victory, without those for new medals.
    public int goldOfVictory;
    public int soulsOfVictory;

    /// <summary>The rewards for each medal of a map, from the first to the last.</summary>
    public StarTO[]? stars;

    public sealed class StarTO : RewardedTO
    {
        // The gold and gems among the rewards. Older games only read these, and older servers only send these.
        public int gold;
        public int gems;

        public CargoTO[] all => cargo != null ? things : [GiftKinds.Make(Currency.Gold, gold), GiftKinds.Make(Currency.Gems, gems)];
    }

    public sealed class SeasonTO : ModelTO
    {
        public int id;
        public RewardTO[]? rewards;

        /// <summary>
        /// The additional rewards for players who have bought them. Each needs as many medals as the reward at the same index in
        /// <see cref="rewards"/>.
        /// </summary>
        public RewardTO[]? paidRewards;

        /// <summary>The product that contains all paid rewards; null if there are none.</summary>
        public ProductTO? treasure;

        /// <summary>The number of medals that can be won in this campaign.</summary>
        public int stars;

        /// <summary>The product that opens the campaign before the player has enough medals; null if the campaign is always open.</summary>
        public ProductTO? gate;

        /// <summary>The number of medals from earlier campaigns that opens this campaign.</summary>
        public int starsToOpen;
    }

    public sealed class RewardTO : RewardedTO
    {
        public int id;
        public int stars;
    }
}
