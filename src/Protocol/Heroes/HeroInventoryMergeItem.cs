namespace VL2.ServerApi;

public sealed class HeroInventoryMergeItem
{
    public int uniqueId;
    public int clientId;
}
