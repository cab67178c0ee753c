namespace VL2.ServerApi;

/// <summary>Request to buy what the shop has for an event.</summary>
public sealed class BuyFairChallengeTO : ModelTO
{
    public long id;
    public long challengeId;
}
