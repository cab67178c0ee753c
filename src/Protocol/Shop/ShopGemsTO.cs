namespace VL2.ServerApi;

public sealed class ShopGemsTO : ModelTO
{
    public int clientId;
    public int gems;
}
