namespace VL2.ServerApi;

public sealed class LeaderboardSeasonRequestTO : ModelTO
{
    public long seasonId;
}
