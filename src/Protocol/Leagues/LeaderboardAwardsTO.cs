namespace VL2.ServerApi;

public sealed class LeaderboardAwardsTO : ModelTO
{
    public AwardTO[]? items;

    public sealed class AwardTO : ModelTO
    {
        public int gold;
        public int gems;
        public int chestId;
    }
}
