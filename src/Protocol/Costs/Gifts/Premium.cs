/*
 * Holds a period in days; periods add up when summed.
 */
namespace VL2.ServerApi.Gifts;

public sealed class Premium : GiftBase
{
    public int periodInDays;
}
