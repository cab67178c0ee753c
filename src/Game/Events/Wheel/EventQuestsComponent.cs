using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Profiles;
using VL2.Quests;
using VL2.Rewards;
using VL2.ServerApi;

namespace VL2.Events.Wheel;

/// <summary>The quests of an event with a wheel, and a button that leads to the wheel.</summary>
internal sealed class EventQuestsComponent : WindowComponent
{
    private const float PictureSize = 44, MaxTimeWidth = 210;

    private readonly ImageComponent picture = new();
    private readonly TextComponent title = new() { role = TextRole.Heading, maxLines = 1, bestFit = true };
    private readonly CountdownComponent time = new() { role = TextRole.Small, textAlign = TextAlign.Right, maxLines = 2, bestFit = true };
    private readonly ButtonComponent toWheel = new();
    private readonly TextComponent done = new() { role = TextRole.Body };
    private readonly ListComponent groups = new()
    {
        template = () => new EventQuestGroupComponent(), layout = new LineLayout(isColumn: QuestTasksComponent.isWindowLow, Theme.smallGap),
    };
    private CurrentEvent current = null!;

    public EventQuestsComponent()
    {
        layout = LineLayout.Column(Theme.smallGap);
        var header = Add(new Group { layout = LineLayout.Row(Theme.gap) });
        header.Add(picture.Size(PictureSize, PictureSize).Align(Align.Center));
        header.Add(title.Grow().Align(Align.Center));
        header.Add(time.MaxWidth(MaxTimeWidth).Align(Align.Center));
        header.Add(toWheel).SetText("Event|ToWheel");
        toWheel.SetIcon("icon/wheel");
        toWheel.icon.Add(new ResourceTargetHandler(ResourceType.LiveActivityTokens));
        toWheel.SetCallback(() => CustomEventScreen.Open(current.number));
        Add(done).SetText("Event|WheelQuestsDone");
        Add(groups);
    }

    private IEnumerable<EventQuestGroupComponent> shown => Enumerable.Range(0, groups.Count).Select(groups.GetItem<EventQuestGroupComponent>);

    /// <summary>The id of the event.</summary>
    public int number => current.number;

    /// <inheritdoc cref="QuestTasksComponent.FindReady"/>
    public IEnumerable<RoadComponent.Reward> FindReady() => shown.SelectMany(group => group.FindReady());

    /// <inheritdoc cref="QuestTasksComponent.Sort"/>
    public void Sort()
    {
        foreach (var group in shown) group.Sort();
    }

    public void SetInfo(CurrentEvent current)
    {
        this.current = current;
        picture.picture = current.picture;
        title.SetText(current.title);
        time.SetTime(() => current.secondsLeft, current.phase == ChallengePhase.Finished ? "Event|Ended" : "Quests|EndsIn");
        toWheel.SetCount(new EventWheel(current).CountTurns());
        var types = current.rules.questGroups ?? [current.rules.questType];
        groups.Fill<EventQuestGroupComponent>(types.Length, (group, index) => group.SetInfo(current, index, types[index], isOnly: types.Length == 1));
        done.active = shown.All(group => group.isEmpty);
    }
}
