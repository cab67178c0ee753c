/*
 * Holds an avatar's id; a sum keeps equal ids only once.
 */
namespace VL2.ServerApi.Gifts;

public sealed class Avatar : GiftBase
{
    public int id;
}
