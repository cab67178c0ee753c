namespace VL2.ServerApi;

public sealed class BuyVictoryHeroChallengeTO : ModelTO
{
    public int challengeId;
    public int heroId;
}

public sealed class BuyVictoryHeroChallengeResponseTO : ModelTO
{
    public int victoryPriceGems;
    public int points;
}

public sealed class ResetHeroChallengeTO : ModelTO
{
    public int challengeId;
    public int heroId;
}

public sealed class ResetHeroChallengeResponseTO : ModelTO
{
    public int resetPriceGems;
}
