/*
 * Identifies a hero's skin; value is the variant, not an amount.
 */
namespace VL2.ServerApi.Gifts;

public sealed class SkinHero : GiftBase
{
    public int heroId;
    public int value;
}
