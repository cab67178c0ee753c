/*
 * Asks for season statistics of one hero; it carries no profile id.
 */
namespace VL2.ServerApi;

public sealed class SeasonHeroStatisticReqTO : ModelTO
{
    public int seasonId;
    public int heroId;
}
