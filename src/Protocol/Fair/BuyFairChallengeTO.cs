namespace VL2.ServerApi;

/// <summary>Request to buy a challenge item of the fair.</summary>
public sealed class BuyFairChallengeTO : ModelTO
{
    public long id;
    public long challengeId;
}
