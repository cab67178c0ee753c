namespace VL2.ServerApi;

public sealed class TrophyRoadSeasonRewardTO : ModelTO
{
    public int rating;
    public Reward? reward;

    public sealed class Reward
    {
        public long rewardId;
        public CargoTO[]? items;
        public CargoTO[]? alternateItems;
    }
}
