using KX;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.ServerApi;

namespace VL2.Events;

/// <summary>The description and remaining time of an event, with the tabs of its pages and links to other events.</summary>
internal sealed class EventBannerComponent : WindowComponent
{
    /// <summary>
    /// The maximum width of the event's description, relative to the page: the usual value, the value for an enlarged interface, and the value for
    /// narrow screens such as 4:3.
    /// </summary>
    private const float Share = 0.43f, LargeShare = 0.5f, NarrowShare = 0.62f;

    /// <summary>The aspect ratio below which a screen counts as narrow.</summary>
    private const float Wide = 1.5f;

    /// <summary>
    /// If the page is wider than the screen by this factor, the description gets a larger font, because the page is scaled down to fit.
    /// </summary>
    private const float MuchWider = 1.3f;

    private const float ClockSize = 32, MaxTimeWidth = 360;

    /// <summary>The maximum number of links to other events. Future events are left out first.</summary>
    private const int MaxOthers = 3;

    private readonly TextComponent idea = new() { role = TextRole.Button, maxLines = 2, bestFit = true };
    private readonly PanelComponent sign = new(PanelKind.Wood) { layout = LineLayout.Row(Theme.smallGap), padding = (14, 6, 18, 12) };
    private readonly CountdownComponent time = new() { role = TextRole.Strong, maxLines = 2, bestFit = true };
    private readonly ListComponent others = new() { template = () => new EventLinkComponent(), layout = LineLayout.Row(Theme.smallGap) };

    public EventBannerComponent()
    {
        layout = LineLayout.Column(Theme.gap);
        Add(idea.Align(Align.Start));
        var row = Add(new Group { layout = LineLayout.Row(Theme.gap) });
        row.Add(sign.MaxWidth(MaxTimeWidth).Align(Align.Center));
        sign.Add(new ImageComponent { picture = "icon/clock" }.Size(ClockSize, ClockSize).Align(Align.Center));
        sign.Add(time.Align(Align.Center));
        row.Add(tabs.Align(Align.Center));
        row.Add(others.Align(Align.Center));
    }

    /// <summary>The tabs of the event's pages.</summary>
    public ListComponent tabs { get; } = new() { template = () => new ButtonComponent(), layout = LineLayout.Row(Theme.smallGap) };

    public override Vector2 Measure(Vector2 available)
    {
        var isNarrow = WindowSystem.screen.width < Wide * WindowSystem.screen.height;
        var share = isNarrow ? NarrowShare : WindowSystem.isScreenLow ? LargeShare : Share;
        idea.box.maximum = new(share * available.x, float.PositiveInfinity);
        return base.Measure(available);
    }

    /// <summary>Chooses the font after the layout, because every change of the font restarts the layout.</summary>
    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        idea.role = size.x > MuchWider * WindowSystem.screen.width ? TextRole.Title : TextRole.Button;
    }

    /// <param name="open">Switches to another event.</param>
    public void SetInfo(CurrentEvent current, Action<int> open)
    {
        sign.color = current.color;
        idea.SetText(current.description);
        time.SetTime(() => current.secondsLeft, current.phase switch
        {
            ChallengePhase.Soon => "Event|BeginsIn",
            ChallengePhase.Active => "Event|EndsIn",
            _ => "Event|Ended",
        });
        var rest = CurrentEvent.GetUrgent().Where(other => other.number != current.number).Take(MaxOthers).ToArray();
        others.active = rest.Length > 0;
        others.Fill<EventLinkComponent>(rest.Length, (handle, index) => handle.SetInfo(rest[index], () => open(rest[index].number)));
    }
}

/// <summary>A small button with the picture of another event, which leads to that event.</summary>
internal sealed class EventLinkComponent : ButtonComponent
{
    private const float PictureWidth = 60, PictureHeight = 45, NewsSize = 24;

    private readonly ImageComponent news = new() { picture = "icon/new" };

    public EventLinkComponent()
    {
        padding = (6, 4, 6, 12);
        icon.Size(PictureWidth, PictureHeight);
        icon.Add(news.Size(NewsSize, NewsSize).Align(Align.Start, Align.Start));
        this.Align(Align.Center);
    }

    public void SetInfo(CurrentEvent current, Action open)
    {
        SetIcon(current.picture);
        icon.colorMode = current.colorMode;
        news.active = current.isNew;
        meaning = current.title;
        SetCount(current.readyCount);
        SetCallback(open);
    }
}
