/*
 * Serves both points and tokens, which a cargo keeps in separate fields.
 */
namespace VL2.ServerApi.Gifts;

public sealed class ChallengePoint : GiftBase
{
    public int challengeId;
    public int count;
}
