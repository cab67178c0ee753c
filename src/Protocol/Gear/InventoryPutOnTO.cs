namespace VL2.ServerApi;

public sealed class InventoryPutOnTO : ModelTO
{
    public int heroId;
    public long id;
}
