namespace VL2.ServerApi;

public sealed class LeagueDivisionAwardTO : ModelTO
{
    public int place;
    public LeaderboardAwardsTO.AwardTO? award;
}
