/*
 * Holds souls of one hero; counts add up by heroId.
 */
namespace VL2.ServerApi.Gifts;

public sealed class Soul : GiftBase
{
    public int heroId;
    public int count;
}
