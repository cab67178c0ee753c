using VL2.UI;

namespace VL2.Quests;

/// <summary>Counts the rewards that wait on the page of tasks.</summary>
public sealed class LiveActivityTabCounter : ITabCounter
{
    public int Count => QuestsManager.matchesToOpen == 0 ? MetaQuestsManager.GetData().GetReadyCount() : 0;

    /// <summary>They wait until they are taken.</summary>
    public void Reset() { }
}
