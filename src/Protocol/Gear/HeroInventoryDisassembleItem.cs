namespace VL2.ServerApi;

public sealed class HeroInventoryDisassembleItem
{
    /// <summary>The piece in the bag that is meant; 0 for those that nobody wears.</summary>
    public int uniqueId;
    public int clientId;
    public int count;
}
