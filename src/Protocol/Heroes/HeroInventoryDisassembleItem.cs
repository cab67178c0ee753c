namespace VL2.ServerApi;

public sealed class HeroInventoryDisassembleItem
{
    public int uniqueId;
    public int clientId;
    public int count;
}
