/*
 * Holds an emotion's id; without a count, equal ones merge into one.
 */
namespace VL2.ServerApi.Gifts;

public sealed class Emotion : GiftBase
{
    public int id;
}
