/*
 * Passes are the same only if challenge, levels and alias all match.
 */
namespace VL2.ServerApi.Gifts;

public sealed class EventPass : GiftBase
{
    public int challengeId;
    public string? inAppAlias;
    public int levels;
}
