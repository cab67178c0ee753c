namespace VL2.ServerApi;

public sealed class LeaderboardHeroRequestTO : ModelTO
{
    public long userId;
    public int heroId;
}
