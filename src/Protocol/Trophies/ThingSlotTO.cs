namespace VL2.ServerApi;

public sealed class ThingSlotTO : ModelTO
{
    public int slotId;
    public long objId;
}
