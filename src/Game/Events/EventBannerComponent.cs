using KX;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.ServerApi;

namespace VL2.Events;

/// <summary>What is special about an event, how long it lasts, and the ways to all others that there are.</summary>
internal sealed class EventBannerComponent : PanelComponent
{
    private const float PictureWidth = 112, PictureHeight = 84, LowScale = 0.7f, SoonScale = 2;

    private readonly ImageComponent picture = new();
    private readonly TextComponent idea = new() { role = TextRole.Heading, maxLines = 3, bestFit = true };
    private readonly CountdownComponent time = new() { role = TextRole.Strong, maxLines = 2, bestFit = true };
    private readonly ListComponent others = new() { template = () => new EventHandleComponent(), layout = new LineLayout(false, Theme.smallGap) };
    private bool isSoon;

    public EventBannerComponent() : base(PanelKind.Wood)
    {
        (layout, padding) = (new LineLayout(false, Theme.gap), (Theme.gap, 4, Theme.gap, 12));
        Add(picture.Size(PictureWidth, PictureHeight).Align(Stage.Windows.Align.Center));
        var words = Add(new Group { layout = new LineLayout(true, 4) }.Grow().Align(Stage.Windows.Align.Stretch, Stage.Windows.Align.Center));
        words.Add(idea);
        words.Add(time);
        Add(others.Align(Stage.Windows.Align.Center));
    }

    /// <summary>A low screen leaves the room to what there is to do. Before the event that is nothing, so its picture is what one looks at.</summary>
    public override Vector2 Measure(Vector2 available)
    {
        var isLow = WindowSystem.isLow;
        idea.maxLines = isLow ? 1 : 3;
        var scale = (isLow ? LowScale : 1) * (isSoon ? SoonScale : 1);
        picture.Size(PictureWidth * scale, PictureHeight * scale);
        return base.Measure(available);
    }

    /// <param name="open">Shows another event in place of this one.</param>
    public void SetInfo(CurrentEvent current, Action<int> open)
    {
        color = current.color;
        isSoon = current.phase == ChallengePhase.Soon;
        picture.picture = current.picture;
        idea.SetText(current.idea);
        time.SetTime(() => current.secondsLeft, current.phase switch
        {
            ChallengePhase.Soon => "Event|BeginsIn",
            ChallengePhase.Active => "Event|EndsIn",
            _ => "Event|Ended",
        });
        var rest = Array.FindAll(EventsManager.GetUrgent(), other => other.number != current.number);
        others.active = rest.Length > 0;
        others.Fill<EventHandleComponent>(rest.Length, (handle, index) => handle.SetInfo(rest[index], () => open(rest[index].number)));
    }
}
