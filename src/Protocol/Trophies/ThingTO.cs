namespace VL2.ServerApi;

/// <summary>One trophy thing.</summary>
public sealed class ThingTO : ModelTO
{
    public long id;
    public string? type;
    public long ms;
    public string? caption;
    public string? description;
    public int icon;
    [HoldsData] public string? data;
}
