namespace VL2.ServerApi;

public sealed class NewsResponseTO : ModelTO
{
    public NewsResponseItemTO[]? items;
}
