/*
 * Holds a border's id, with no amount to add up.
 */
namespace VL2.ServerApi.Gifts;

public sealed class Border : GiftBase
{
    public int id;
}
