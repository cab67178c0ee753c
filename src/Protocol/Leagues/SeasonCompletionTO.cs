namespace VL2.ServerApi;

/// <summary>Result of the finished league season.</summary>
public sealed class SeasonCompletionTO : ModelTO
{
    public int season;
    public int leagueId;
    public int rating;
    public int goldForParticipation;
    public HeroSeasonRatingRecalculationTO[]? heroSeasonRatingRecalculations;
    public CargoTO[]? cargoes;
    public int proLeaguePercentage;
}
