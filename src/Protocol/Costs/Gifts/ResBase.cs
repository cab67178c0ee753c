/*
 * Gives gifts that are only a number their common field.
 */
namespace VL2.ServerApi.Gifts;

public class ResBase : GiftBase
{
    public int value;
}
