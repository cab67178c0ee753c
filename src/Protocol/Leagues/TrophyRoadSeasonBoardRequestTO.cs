/*
 * Asks for the board of one season, whose id is long here.
 */
namespace VL2.ServerApi;

public sealed class TrophyRoadSeasonBoardRequestTO : ModelTO
{
    public long seasonId;
}
