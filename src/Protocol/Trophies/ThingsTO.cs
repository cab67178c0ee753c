namespace VL2.ServerApi;

/// <summary>The trophy things of a profile and the showcase slots.</summary>
public sealed class ThingsTO : ModelTO
{
    public ThingTO[]? things;
    public ThingSlotTO[]? slots;
    public long lastMs;
}
