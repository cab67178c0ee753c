namespace VL2.ServerApi;

public sealed class BuyHeroTO : ModelTO
{
    public int heroId;
}

public sealed class BuyHeroResponseTO : ModelTO
{
    public int gold;
    public int gems;
    public ProfileResponseTO.HeroClientTO? item;
}

public sealed class BuySkinTO : ModelTO
{
    public int heroId;
    public string? skinId;
}
