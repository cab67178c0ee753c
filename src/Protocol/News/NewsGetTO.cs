namespace VL2.ServerApi;

public sealed class NewsGetTO : ModelTO
{
    public string? lang;
}
