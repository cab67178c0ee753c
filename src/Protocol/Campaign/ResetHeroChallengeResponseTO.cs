namespace VL2.ServerApi;

public sealed class ResetHeroChallengeResponseTO : ModelTO
{
    public int resetPriceGems;
}
