/*
 * Holds a rating change; sums add delta and reset leagueIndex to 0.
 */
namespace VL2.ServerApi.Gifts;

public sealed class Rating : GiftBase
{
    public int leagueIndex;
    public int delta;
}
