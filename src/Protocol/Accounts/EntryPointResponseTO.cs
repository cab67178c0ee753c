namespace VL2.ServerApi;

public sealed class EntryPointResponseTO : ModelTO
{
    public string? statHost;
    public string? authHost;
    public string? dataHost;
}
