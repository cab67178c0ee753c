namespace VL2.ServerApi;

public sealed class BuySkinTO : ModelTO
{
    public int heroId;
    public string? skinId;
}
