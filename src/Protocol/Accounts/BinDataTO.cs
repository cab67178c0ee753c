namespace VL2.ServerApi;

public sealed class BinDataTO : ModelTO
{
    public string? binData;
}
