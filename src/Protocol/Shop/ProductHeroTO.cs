namespace VL2.ServerApi;

public sealed class ProductHeroTO : ProductTO
{
    public int heroId;
}
