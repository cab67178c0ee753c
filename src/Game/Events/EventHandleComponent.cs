using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;

namespace VL2.Events;

/// <summary>Leads from one event to another.</summary>
internal sealed class EventHandleComponent : ButtonComponent
{
    private const float Width = 116, Height = 88, PictureWidth = 60, PictureHeight = 45;

    public EventHandleComponent()
    {
        (layout, padding) = (new LineLayout(true, 0, Stage.Windows.Align.Center), (6, 4, 6, 12));
        icon.Size(PictureWidth, PictureHeight);
        label.role = TextRole.Badge;
        this.Size(Width, Height).Align(Stage.Windows.Align.Center);
    }

    public void SetInfo(CurrentEvent current, Action open)
    {
        SetIcon(current.picture);
        SetText(current.title);
        SetCount(current.countReady);
        SetCallback(open);
    }
}
