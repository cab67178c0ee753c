/*
 * Holds a hero's pass; passes with different ranks are different things.
 */
namespace VL2.ServerApi.Gifts;

public sealed class HeroTrophyRoadPass : GiftBase
{
    public int heroId;
    public int rank;
}
