/*
 * Identifies a building skin by hero and variant, without an amount.
 */
namespace VL2.ServerApi.Gifts;

public sealed class SkinHeroBuilding : GiftBase
{
    public int heroId;
    public int value;
}
