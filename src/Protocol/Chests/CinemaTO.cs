namespace VL2.ServerApi;

/// <summary>How near the player is to the next free gift.</summary>
public sealed class CinemaTO : ModelTO
{
    public int viewsAmount;
    public int viewsForReward;
    public CargoTO? rewardForAdvert;
    public int millisUntilNextAdvertView;
}
