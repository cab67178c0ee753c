namespace VL2.ServerApi;

public sealed class NotifyQuestTO() : NotifyTO(Chat.Type.OnQuest)
{
    public int questId;
    public QuestType questType;
    public int clientId;
    public int progress;
    public int progressMax;
}
