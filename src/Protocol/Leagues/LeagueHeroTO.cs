namespace VL2.ServerApi;

/// <summary>A hero leaderboard.</summary>
public sealed class LeagueHeroTO : ModelTO
{
    public LeagueUserTO[]? topList;
    public LeagueUserTO[]? list;
}
