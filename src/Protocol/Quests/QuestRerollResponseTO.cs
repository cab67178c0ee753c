namespace VL2.ServerApi;

public sealed class QuestRerollResponseTO : ModelTO
{
    public int price;
    public QuestsResponseTO.QuestTO? quest;
}
