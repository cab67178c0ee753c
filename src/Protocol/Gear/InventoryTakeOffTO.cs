namespace VL2.ServerApi;

public sealed class InventoryTakeOffTO : ModelTO
{
    public long id;
}
