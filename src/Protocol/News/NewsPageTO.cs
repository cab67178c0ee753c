namespace VL2.ServerApi;

/// <summary>The player has opened the page to which this news leads.</summary>
public sealed class NewsPageTO : ModelTO
{
    public long id;
    public string? lang;
}
