namespace VL2.ServerApi;

public sealed class HeroSeasonRatingRecalculationTO : ModelTO
{
    public int heroId;
    public int seasonId;
    public int achievedRating;
    public int recalculatedRating;
    public CargoTO[]? compensation;
}
