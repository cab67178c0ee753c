using VL2.ServerApi.Gifts;

namespace VL2.ServerApi;

public sealed class ProductGemsTO : ProductTO
{
    public bool bestPrice;
    public bool mostPopular;
    public int gemsValue;
    public ChallengePoint[]? challengePoints;
}
