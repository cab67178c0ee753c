namespace VL2.ServerApi;

public sealed class BuyRaiseBattleHeroResponseTO : ModelTO
{
    public int newHeroLevel;
}
