namespace VL2.ServerApi;

public sealed class InventoryResponseTO : ModelTO
{
    public ItemTO[]? items;
    public ItemTO[]? waitItems;
    public int itemsMax;
    public int buySlotPrice;
}
