using Stage.Windows.Components;
using VL2.Profiles;

namespace VL2.Quests;

/// <summary>
/// The quests of one kind. As long as somebody looks at them each place keeps its row, and the next quest comes into the place of the last.
/// </summary>
internal sealed class QuestTasksComponent : ListComponent
{
    private readonly Func<QuestTask[]> find;

    /// <summary>Places of quests, in the order of the rows.</summary>
    private readonly List<int> order = [];

    public QuestTasksComponent(Func<QuestTask[]> find) => (this.find, template) = (find, () => new QuestTaskItemComponent());

    /// <summary>Those whose reward can be taken.</summary>
    public IEnumerable<QuestTaskItemComponent> ready => this.FindAllDown<QuestTaskItemComponent>().Where(row => row.isReady);

    /// <summary>The next update brings what can be taken to the top, and leaves out what was taken.</summary>
    public void Sort() => order.Clear();

    public void UpdateInfo()
    {
        var tasks = find().DistinctBy(task => task.quest.placeIndex).ToDictionary(task => task.quest.placeIndex);
        order.RemoveAll(place => !tasks.ContainsKey(place));
        order.AddRange(tasks.Values.Select(task => task.quest).Where(quest => !quest.rewarded).Sort().Select(quest => quest.placeIndex)
            .Except(order));
        Fill<QuestTaskItemComponent>(order.Count, (row, index) => row.SetInfo(tasks[order[index]]));
        active = order.Count > 0;
    }
}
