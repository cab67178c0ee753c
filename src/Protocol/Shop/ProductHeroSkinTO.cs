namespace VL2.ServerApi;

public sealed class ProductHeroSkinTO : ProductTO
{
    public int heroId;
    public int skinId;
}
