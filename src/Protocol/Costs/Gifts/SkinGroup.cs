/*
 * Identifies a skin by race and value, where value is no amount.
 */
namespace VL2.ServerApi.Gifts;

public sealed class SkinGroup : GiftBase
{
    public int raceId;
    public int value;
}
