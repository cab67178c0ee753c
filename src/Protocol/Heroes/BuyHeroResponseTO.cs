namespace VL2.ServerApi;

public sealed class BuyHeroResponseTO : ModelTO
{
    public int gold;
    public int gems;
    public ProfileResponseTO.HeroClientTO? item;
}
