namespace VL2.ServerApi;

/// <summary>Answer of one slot-machine spin.</summary>
public sealed class MerchantsShopRollResponseTO : ModelTO
{
    public int[]? indexes;
    public DropItemResponseTO? drop;
}
