namespace VL2.ServerApi;

public sealed class DailyTakeTO : ModelTO
{
    public bool x2;
}
