namespace VL2.ServerApi;

public sealed class NotifyQuestTO : NotifyTO
{
    public int questId;
    public QuestType questType;
    public int clientId;
    public int progress;
    public int progressMax;
}
