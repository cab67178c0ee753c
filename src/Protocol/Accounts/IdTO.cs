namespace VL2.ServerApi;

/// <summary>A request that names one object by id.</summary>
public sealed class IdTO : ModelTO
{
    public long id;
}
