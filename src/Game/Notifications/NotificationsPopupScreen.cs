using KX;
using Stage.Windows;
using Stage.Windows.Modules;
using VL2.UI;

namespace VL2.Notifications;

/// <summary>The list of unanswered questions. It closes when it is empty.</summary>
public sealed class NotificationsPopupScreen : Container
{
    private const float Width = 560;

    /// <summary>Leaves no room for notifications, because new questions appear in the list itself.</summary>
    public override Vector2? FindPlaceForNotice(Vector2 size) => null;

    public override void OnShowBegin()
    {
        base.OnShowBegin();
        NotificationsManager.onCountChanged += CloseWhenEmpty;
        CloseWhenEmpty();
    }

    public override void OnHideBegin()
    {
        base.OnHideBegin();
        NotificationsManager.onCountChanged -= CloseWhenEmpty;
    }

    protected override void BuildLayout(UiBuilder ui)
    {
        ui.Popup(Width, ui.Text("Notifications|Title", TextRole.Heading), ui.Scroll(new NotificationsViewComponent()));
        ui.Module(new BackgroundCloseable());
    }

    private void CloseWhenEmpty()
    {
        if (NotificationsManager.GetList().Count == 0) Hide();
    }
}
