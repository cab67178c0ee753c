namespace VL2.ServerApi;

/// <summary>A league with its leaderboard.</summary>
public sealed class LeagueTO : ModelTO
{
    public int leagueId;
    public int leagueRatingMax;
    public int leagueSeason;
    public long seasonSecs;
    public BestPlayerTO? bestPlayer;
    public bool hasDivision;
    public long divisionSecs;
    public LeagueUserTO[]? topList;
    public LeagueUserTO[]? list;
    public LeagueDivisionAwardTO[]? awards;
}
