using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;

namespace VL2.Events;

/// <summary>
/// A button that opens the window of the most urgent event, preferably one with something to take. It also shows the total number of things to take.
/// </summary>
public class EventButtonComponent : ButtonComponent
{
    private const float PictureWidth = 88, PictureHeight = 66, NewsSize = 28, Width = 112;

    private readonly ImageComponent picture = new(), news = new() { picture = "icon/new" };
    private readonly TextComponent title = new() { role = TextRole.Badge, textAlign = TextAlign.Center, maxLines = 2, bestFit = true };
    private readonly CountdownComponent time = new() { role = TextRole.Small, textAlign = TextAlign.Center, maxLines = 2, bestFit = true };

    private readonly NextRewardComponent next = new();
    private readonly bool isSmall;

    /// <param name="isSmall">Whether the title, the time and the next reward are left out to save room.</param>
    public EventButtonComponent(bool isSmall)
    {
        this.isSmall = isSmall;
        (layout, padding) = (LineLayout.Column(0), (10, 6, 10, 14));
        var place = Add(new Group().Size(PictureWidth, PictureHeight).Align(Align.Center));
        place.Add(picture);
        place.Add(news.Size(NewsSize, NewsSize).Align(Align.End, Align.Start));
        if (!isSmall)
        {
            Add(title.Width(Width));
            Add(time.Width(Width));
            Add(next.Align(Align.Center));
        }
        this.Follow(Refresh, CallbackEventType.ChallengesChanged, CallbackEventType.BinDataChanged);
    }

    public override string description => $"button \"{title.text}\"";

    protected virtual CurrentEvent[] Find() => CurrentEvent.GetUrgent();

    private void Refresh()
    {
        var all = Find();
        active = all.Length > 0;
        if (!active) return;
        var first = Array.Find(all, current => current.readyCount > 0) ?? all[0];
        (picture.picture, picture.colorMode) = (first.picture, first.colorMode);
        news.active = Array.Exists(all, current => current.isNew); // any new event counts, because the event window shows which one it is
        title.SetText(first.title);
        if (isSmall) meaning = first.title;
        time.SetTime(() => first.secondsLeft, first.phase switch
        {
            ChallengePhase.Soon => "Event|BeginsIn",
            ChallengePhase.Active => "Event|EndsIn",
            _ => "Event|RestWaits",
        });
        ShowNext(first);
        SetCount(all.Sum(current => current.readyCount));
        SetCallback(() => CustomEventScreen.Open(first.number));
    }

    private void ShowNext(CurrentEvent current)
    {
        var points = current.progress.points;
        var step = current.phase == ChallengePhase.Active ? current.road.FindNext(points) : null;
        next.active = step != null;
        if (step != null) next.SetInfo(step.reward, step.GetProgress(points), isAnimated: true);
    }
}
