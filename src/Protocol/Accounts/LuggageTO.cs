namespace VL2.ServerApi;

/// <summary>All that a server keeps of somebody, on the way to that of another machine. Nothing in it proves who they are.</summary>
public sealed class LuggageTO : ModelTO
{
    public string? document;
    public string? memory;
}
