namespace VL2.ServerApi;

public sealed class BinDataTO : ModelTO
{
    [HoldsData] public string? binData;
}
