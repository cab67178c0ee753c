namespace VL2.ServerApi;

public sealed class DailyTakeResponseTO : ModelTO
{
    public QuestsResponseTO.DailyTO? daily;
    public DropItemResponseTO[]? drops;
    public int questPoints;
}
