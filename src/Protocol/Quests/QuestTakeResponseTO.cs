namespace VL2.ServerApi;

public sealed class QuestTakeResponseTO : ModelTO
{
    public DropItemResponseTO[]? drops;
    public QuestsResponseTO.QuestTO? quest;
    public int questPoints;
}
