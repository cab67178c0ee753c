namespace VL2.ServerApi;

/// <summary>Request to save a lost win streak.</summary>
public sealed class HeroLeagueWinStreakRequestTO : ModelTO
{
    public int heroId;
    public long gameId;
}
