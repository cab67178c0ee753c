using VL2.ServerApi;

namespace VL2.Profiles;

/// <summary>Trophies, and those of them that everybody sees.</summary>
public sealed class ProfileThings
{
    public ThingsTO data { get; private set; } = new();

    public void SetData(ThingsTO? data) => this.data = data ?? new();

    /// <summary>Null for an empty slot.</summary>
    public ThingTO? GetFromSlot(int slotId)
    {
        var slot = data.slots?.FirstOrDefault(slot => slot.slotId == slotId);
        return slot == null ? null : data.things?.FirstOrDefault(thing => thing.id == slot.objId);
    }
}
