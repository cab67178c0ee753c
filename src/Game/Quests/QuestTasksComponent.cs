using Stage.Windows.Components;
using VL2.ServerApi;
using static VL2.ServerApi.QuestsResponseTO;

namespace VL2.Quests;

/// <summary>The quests of one kind. As long as somebody looks at them each keeps its row, and the next quest comes into the place of the last.</summary>
public sealed class QuestTasksComponent(QuestSlot slot) : ListComponent
{
    /// <summary>Places of quests, in the order of the rows.</summary>
    private readonly List<int> order = [];

    /// <summary>The next fill brings what can be taken to the top, and leaves out what was taken.</summary>
    public void Sort() => order.Clear();

    /// <returns>How many rows there are.</returns>
    public int UpdateInfo()
    {
        template = () => new QuestTaskItemComponent();
        var quests = QuestsManager.GetSeasonQuestsBySlots(slot).ToDictionary(quest => quest.placeIndex);
        order.RemoveAll(place => !quests.ContainsKey(place));
        order.AddRange(from quest in quests.Values
                       where !quest.rewarded && !order.Contains(quest.placeIndex)
                       orderby quest.IsReady() descending, quest.GetShare() descending
                       select quest.placeIndex);
        Fill<QuestTaskItemComponent>(order.Count, (row, index) => Show(row, quests[order[index]]));
        return order.Count;
    }

    private static void Show(QuestTaskItemComponent row, QuestTO quest)
        => row.SetInfo(quest, source => QuestsManager.TakeQuest(source, quest.id));
}
