/*
 * Holds a trophy whose icon number serves as its id.
 */
namespace VL2.ServerApi.Gifts;

public sealed class Trophy : GiftBase
{
    public int icon;
}
