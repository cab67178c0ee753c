namespace VL2.ServerApi;

public sealed class BuyHeroTO : ModelTO
{
    public int heroId;
}
