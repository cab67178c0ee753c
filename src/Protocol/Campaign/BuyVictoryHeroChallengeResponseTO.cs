namespace VL2.ServerApi;

public sealed class BuyVictoryHeroChallengeResponseTO : ModelTO
{
    public int victoryPriceGems;
    public int points;
}
