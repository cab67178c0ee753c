/*
 * Asks which rewards of a season the player has already claimed.
 */
namespace VL2.ServerApi;

public sealed class TrophyRoadGetSeasonRewardsStatusRequestTO : ModelTO
{
    public int seasonId;
}
