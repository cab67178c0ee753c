using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Online;
using VL2.Quests;
using VL2.Rewards;
using VL2.ServerApi;

namespace VL2.Events.Wheel;

/// <summary>A group of an event's quests. When no quest is left, it shows the time until new ones, if any come.</summary>
internal sealed class EventQuestGroupComponent : WindowComponent
{
    private readonly TextComponent title = new() { role = TextRole.Strong, maxLines = 1, bestFit = true };
    private readonly QuestTasksComponent tasks;
    private readonly CountdownComponent next = new() { role = TextRole.Strong, maxLines = 1 };
    private CurrentEvent current = null!;
    private int number;

    public EventQuestGroupComponent()
    {
        layout = LineLayout.Column(Theme.smallGap);
        Add(title);
        tasks = Add(new QuestTasksComponent(FindTasks));
        Add(next).SetTime(() => QuestsManager.GetService().secondsLeftForDaily, "Quests|NewIn");
    }

    public bool isEmpty => tasks.Count == 0;

    /// <inheritdoc cref="QuestTasksComponent.FindReady"/>
    public IEnumerable<RoadComponent.Reward> FindReady() => tasks.FindReady();

    /// <inheritdoc cref="QuestTasksComponent.Sort"/>
    public void Sort() => tasks.Sort();

    /// <param name="number">The index of the group in the event.</param>
    /// <param name="isOnly">Whether this is the only group, which needs no title.</param>
    public void SetInfo(CurrentEvent current, int number, LiveActivityQuestType type, bool isOnly)
    {
        (this.current, this.number) = (current, number);
        tasks.sharesRow = !isOnly;
        tasks.UpdateInfo();
        next.active = isEmpty && type == LiveActivityQuestType.RESETTABLE && current.phase == ChallengePhase.Active
            && current.secondsLeft > QuestsManager.GetService().secondsLeftForDaily;
        active = !isEmpty || next.active;
        title.active = !isOnly && !isEmpty;
        title.SetText($"Event|Quests|{type}");
        this.Grow(int.Max(1, tasks.Count)); // so that all cards have the same width
    }

    private QuestTask[] FindTasks()
        => [.. (current.rules.quests ?? []).Where(quest => quest.group == number).Select((quest, place) => Describe(current.number, quest, place))];

    /// <summary>Converts an event quest, so that it is displayed like all other quests.</summary>
    public static QuestTask Describe(long number, QuestItemTO quest, int place)
    {
        var asked = new QuestsResponseTO.QuestTO
        {
            id = (int)quest.id, clientId = quest.clientId, placeIndex = place, rewarded = quest.rewarded, progress = quest.progress,
            maxProgress = quest.maxProgress,
        };
        return new(asked, quest.rewards ?? [], source => Take(source, number, quest.id));
    }

    private static void Take(WindowComponent source, long number, long quest) => new Claim<SpinDropItemResponseListTO>(source)
    {
        request = callback => NetworkManager.LiveActivityQuestClaimReward(number, quest, 0, callback),
        drops = data => data.drops,
    }.Start();
}
