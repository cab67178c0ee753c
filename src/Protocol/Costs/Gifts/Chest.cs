/*
 * Holds a number of chests; counts with equal ids add up.
 */
namespace VL2.ServerApi.Gifts;

public sealed class Chest : GiftBase
{
    public int id;
    public int count;
}
