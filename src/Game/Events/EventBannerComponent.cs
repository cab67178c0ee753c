using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.ServerApi;

namespace VL2.Events;

/// <summary>What is special about an event, and how long it lasts.</summary>
internal sealed class EventBannerComponent : PanelComponent
{
    private const float PictureSize = 104;

    private readonly ImageComponent picture = new();
    private readonly TextComponent idea = new() { role = TextRole.Heading, maxLines = 3, bestFit = true };
    private readonly CountdownComponent time = new() { role = TextRole.Strong, maxLines = 1, bestFit = true };

    public EventBannerComponent() : base(PanelKind.Wood)
    {
        (layout, padding) = (new LineLayout(false, Theme.gap), (Theme.gap, 4, Theme.gap, 12));
        Add(picture.Size(PictureSize, PictureSize).Align(Stage.Windows.Align.Center));
        var words = Add(new Group { layout = new LineLayout(true, 4) }.Grow().Align(Stage.Windows.Align.Center));
        words.Add(idea);
        words.Add(time);
    }

    public void SetInfo(CurrentEvent current)
    {
        color = current.color;
        picture.picture = current.picture;
        idea.SetText(current.idea);
        time.SetTime(() => current.secondsLeft, current.phase switch
        {
            ChallengePhase.Soon => "Event|BeginsIn",
            ChallengePhase.Active => "Event|EndsIn",
            _ => "Event|Ended",
        });
    }
}
