using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;

namespace VL2.Events;

/// <summary>
/// Leads from one event to another. It is only as large as its picture, or several of them would lie on that of the event which is open.
/// </summary>
internal sealed class EventHandleComponent : ButtonComponent
{
    private const float PictureWidth = 60, PictureHeight = 45, NewsSize = 24;

    private readonly ImageComponent news = new() { picture = "icon/new" };

    public EventHandleComponent()
    {
        padding = (6, 4, 6, 12);
        icon.Size(PictureWidth, PictureHeight);
        icon.Add(news.Size(NewsSize, NewsSize).Align(Align.Start, Align.Start));
        this.Align(Align.Center);
    }

    public void SetInfo(CurrentEvent current, Action open)
    {
        SetIcon(current.picture);
        news.active = current.isNew;
        meaning = current.title;
        SetCount(current.countReady);
        SetCallback(open);
    }
}
