using Stage.Windows.Components;
using VL2.Profiles;
using VL2.ServerApi;

namespace VL2.Quests;

/// <summary>Tasks of one kind. What can be taken comes first when somebody opens the page; afterwards each keeps its place.</summary>
internal sealed class MetaQuestsComponent : ListComponent
{
    private readonly List<int> order = [];

    public MetaQuestsComponent() => template = () => new QuestTaskItemComponent();

    public void Sort() => order.Clear();

    public void UpdateInfo(MetaQuestType type)
    {
        var tasks = MetaQuestsManager.GetData().GetQuestsByType(type).ToDictionary(task => task.ToQuest().id);
        order.RemoveAll(id => !tasks.ContainsKey(id));
        order.AddRange(tasks.Values.Select(MetaQuestState.ToQuest).Sort().Select(quest => quest.id).Except(order));
        Fill<QuestTaskItemComponent>(order.Count, (row, index) =>
        {
            var task = tasks[order[index]];
            row.SetInfo(task.ToQuest(), task.rewards ?? [], source => MetaQuestsManager.TakeQuest(source, task));
        });
    }
}
