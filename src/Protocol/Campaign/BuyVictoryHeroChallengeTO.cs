namespace VL2.ServerApi;

public sealed class BuyVictoryHeroChallengeTO : ModelTO
{
    public int challengeId;
    public int heroId;
}
