namespace VL2.ServerApi;

/// <summary>A request or a response that contains only an id.</summary>
public sealed class IdTO : ModelTO
{
    public long id;
}
