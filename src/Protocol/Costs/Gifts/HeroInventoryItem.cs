/*
 * Holds a number of equal items; counts add up by id.
 */
namespace VL2.ServerApi.Gifts;

public sealed class HeroInventoryItem : GiftBase
{
    public int id;
    public int count;
}
