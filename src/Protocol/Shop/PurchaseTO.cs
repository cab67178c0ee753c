namespace VL2.ServerApi;

/// <summary>Purchase state of one product.</summary>
public sealed class PurchaseTO : ModelTO
{
    public string? id;
    public string? productAlias;
    public bool purchased;
    public bool visibleInShop;
    public long availableTillTs;
    public int saleSecs;
}
