/*
 * Identifies a unit skin by hero and variant, without an amount.
 */
namespace VL2.ServerApi.Gifts;

public sealed class SkinHeroUnit : GiftBase
{
    public int heroId;
    public int value;
}
