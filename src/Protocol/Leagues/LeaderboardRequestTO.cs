namespace VL2.ServerApi;

public sealed class LeaderboardRequestTO : ModelTO
{
    public long userId;
    public int leagueId;
}
