namespace VL2.ServerApi;

public sealed class ShopChallengeTO : ModelTO
{
    public int id;
    public int clientId;
    public string? inApp;
    public string? inAppOld;
    public string? productAlias;
}
