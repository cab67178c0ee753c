namespace VL2.ServerApi;

public sealed class HeroInventoryMergeItem
{
    /// <summary>The piece in the bag whose place the better one takes; 0 if it goes to those that nobody wears.</summary>
    public int uniqueId;
    public int clientId;
}
