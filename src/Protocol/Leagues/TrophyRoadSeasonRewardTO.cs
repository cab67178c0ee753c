namespace VL2.ServerApi;

public sealed class TrophyRoadSeasonRewardTO : ModelTO
{
    public int rating;

    /// <summary>Which league begins here; 0 for none.</summary>
    public int leagueIndex;

    public Reward? reward;

    public sealed class Reward
    {
        public long rewardId;
        public CargoTO[]? items;

        /// <summary>In place of a border that the player has since an earlier season.</summary>
        public CargoTO[]? alternateItems;
    }
}
