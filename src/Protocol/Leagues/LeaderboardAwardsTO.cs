namespace VL2.ServerApi;

/// <summary>What waits at the beginning of each league.</summary>
public sealed class LeaderboardAwardsTO : ModelTO
{
    public AwardTO[]? items;

    public sealed class AwardTO : ModelTO
    {
        public int gold;
        public int gems;
        public int chestId;

        /// <summary>The league begins with it.</summary>
        public int rating;

        /// <summary>So much more gold is in all chests there than in the first league, in percent.</summary>
        public int chestGold;
    }
}
