using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Profiles;
using VL2.Quests;
using VL2.Rewards;
using VL2.ServerApi;

namespace VL2.Events.Wheel;

/// <summary>The quests of events that have a wheel. The tokens from these quests can be used for any of the wheels.</summary>
public sealed class WheelQuestsComponent : ExtraQuestTabComponent
{
    private readonly ListComponent wheels = new() { template = () => new EventQuestsComponent(), layout = LineLayout.Column(Theme.gap) };

    public WheelQuestsComponent() : base("Feature|Events", "icon/wheel")
    {
        (layout, padding) = (LineLayout.Column(0), (Theme.gap, 10, Theme.gap, 18));
        Add(wheels);
        this.Follow(UpdateInfo, CallbackEventType.ChallengesChanged, CallbackEventType.ResourcesChanged);
    }

    public override bool isOpen => events.Length > 0;

    private static CurrentEvent[] events
        => [.. CurrentEvent.GetAll().Where(current => current is { phase: not ChallengePhase.Soon, rules.wheel: not null })];

    private IEnumerable<EventQuestsComponent> shown => Enumerable.Range(0, wheels.Count).Select(wheels.GetItem<EventQuestsComponent>);

    public override WindowObject? Find(int number) => shown.FirstOrDefault(wheel => wheel.number == number);

    internal override QuestTask[] FindTasks()
        => [.. events.SelectMany(current => (current.rules.quests ?? []).Select(quest => (current.number, quest)))
            .Select((found, place) => EventQuestGroupComponent.Describe(found.number, found.quest, place))];

    public override IEnumerable<RoadComponent.Reward> FindReady() => shown.SelectMany(wheel => wheel.FindReady());

    public override void Sort()
    {
        foreach (var wheel in shown) wheel.Sort();
    }

    public override void UpdateInfo()
    {
        var events = WheelQuestsComponent.events;
        if (events is [var first, ..]) color = first.color;
        wheels.Fill<EventQuestsComponent>(events.Length, (wheel, index) => wheel.SetInfo(events[index]));
    }
}
