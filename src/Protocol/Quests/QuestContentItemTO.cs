namespace VL2.ServerApi;

/// <summary>Quest content.</summary>
public sealed class QuestContentItemTO : LiveActivityContentItemBase
{
    public int clientId;
    public QuestLiveActivityGroupTO[]? groups;

    public sealed class QuestLiveActivityGroupTO : ModelTO
    {
        public LiveActivityQuestType questType;
        public int clientId;
        public long endTsOffset;
        public int descriptionValue;
        public int heroId;
        public int campaign;
        public QuestItemTO[]? items;
    }

    public sealed class QuestItemTO : ModelTO
    {
        public long id;
        public int clientId;
        public CargoTO[]? rewards;
        public int progress;
        public int maxProgress;
        public bool rewarded;
        public int descriptionValue;
        public int heroId;
        public int campaign;
    }

    /// <summary>How the quests of a group renew.</summary>
    public enum LiveActivityQuestType
    {
        FINAL = 0,
        RESETTABLE = 1,
        REPEATABLE = 2,
    }
}
