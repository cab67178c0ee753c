namespace VL2.ServerApi;

/// <summary>State of the advert cinema.</summary>
public sealed class CinemaTO : ModelTO
{
    public int viewsAmount;
    public int viewsForReward;
    public CargoTO? rewardForAdvert;
    public int millisUntilNextAdvertView;
}
