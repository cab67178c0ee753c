using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Online;
using VL2.Profiles;
using VL2.Quests;
using VL2.Rewards;
using VL2.ServerApi;

namespace VL2.Events.Wheel;

/// <summary>What one event asks for, and the way to the wheel that this turns.</summary>
internal sealed class EventQuestsComponent : WindowComponent
{
    private const float PictureSize = 44, WidestTime = 210;

    private readonly ImageComponent picture = new();
    private readonly TextComponent title = new() { role = TextRole.Heading, maxLines = 1, bestFit = true };
    private readonly CountdownComponent time = new() { role = TextRole.Small, textAlign = TextAlign.Right, maxLines = 2, bestFit = true };
    private readonly ButtonComponent toWheel = new();
    private readonly QuestTasksComponent tasks;
    private readonly TextComponent done = new() { role = TextRole.Body };
    private readonly CountdownComponent next = new() { role = TextRole.Strong, maxLines = 1 };
    private CurrentEvent current = null!;

    public EventQuestsComponent()
    {
        layout = LineLayout.Column(Theme.smallGap);
        var header = Add(new Group { layout = LineLayout.Row(Theme.gap) });
        header.Add(picture.Size(PictureSize, PictureSize).Align(Align.Center));
        header.Add(title.Grow().Align(Align.Center));
        header.Add(time.MaxWidth(WidestTime).Align(Align.Center));
        header.Add(toWheel).SetText("Event|ToWheel");
        toWheel.SetIcon("icon/wheel");
        toWheel.icon.Add(new ResourceTargetHandler(ResourceType.LiveActivityTokens));
        toWheel.SetCallback(() => CustomEventScreen.Open(current.number));
        tasks = Add(new QuestTasksComponent(FindTasks));
        Add(done).SetText("Event|WheelQuestsDone");
        Add(next).SetTime(() => QuestsManager.GetService().secondsLeftForDaily, "Quests|NewIn");
    }

    /// <summary>The number of the event.</summary>
    public int number => current.number;

    /// <inheritdoc cref="QuestTasksComponent.FindReady"/>
    public IEnumerable<RoadComponent.Reward> FindReady() => tasks.FindReady();

    /// <inheritdoc cref="QuestTasksComponent.Sort"/>
    public void Sort() => tasks.Sort();

    public void SetInfo(CurrentEvent current)
    {
        this.current = current;
        picture.picture = current.picture;
        title.SetText(current.title);
        time.SetTime(() => current.secondsLeft, current.phase == ChallengePhase.Finished ? "Event|Ended" : "Quests|EndsIn");
        toWheel.SetCount(new EventWheel(current).CountTurns());
        tasks.UpdateInfo();
        done.active = tasks.Count == 0;
        next.active = done.active && BringsMoreTomorrow(current);
    }

    private static bool BringsMoreTomorrow(CurrentEvent current)
        => current is { phase: ChallengePhase.Active, rules.questType: LiveActivityQuestType.RESETTABLE }
            && current.secondsLeft > QuestsManager.GetService().secondsLeftForDaily;

    private QuestTask[] FindTasks() => [.. (current.rules.quests ?? []).Select((quest, place) => Describe(current.number, quest, place))];

    /// <summary>Describes a quest of the event, which looks and counts as all quests do.</summary>
    private static QuestTask Describe(long number, QuestItemTO quest, int place)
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
        request = answer => NetworkManager.LiveActivityQuestClaimReward(number, quest, 0, answer),
        drops = data => data.drops,
    }.Start();
}
