namespace VL2.ServerApi;

/// <summary>Request to put a thing into a showcase slot.</summary>
public sealed class ProfileSetIntoSlotTO : ModelTO
{
    public int slotId;
    public long objId;
}
