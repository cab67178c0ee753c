namespace VL2.ServerApi;

public sealed class InventorySprayTO : ModelTO
{
    public long id;
}
