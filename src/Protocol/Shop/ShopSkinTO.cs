namespace VL2.ServerApi;

public sealed class ShopSkinTO : ModelTO
{
    public int heroId;
    public int skinIndex;
    public string? inApp;
    public string? inAppOld;
    public string? productAlias;
}
