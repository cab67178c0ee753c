/*
 * Holds a hero's id; its value counts as 1.
 */
namespace VL2.ServerApi.Gifts;

public sealed class Hero : GiftBase
{
    public int heroId;
}
