/*
 * Holds a feature's id, which GiftKind.GetValue also returns as the value.
 */
namespace VL2.ServerApi.Gifts;

public sealed class Feature : GiftBase
{
    public int featureId;
}
