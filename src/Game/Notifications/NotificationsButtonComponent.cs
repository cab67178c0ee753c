using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;

namespace VL2.Notifications;

/// <summary>
/// Opens the list of unanswered questions. The number on the button counts only invitations whose notification has closed. Friend requests are
/// counted on the button of the friends page.
/// </summary>
public sealed class NotificationsButtonComponent : ButtonComponent
{
    public NotificationsButtonComponent()
    {
        SetIcon("icon/bell");
        meaning = "Notifications|Title";
        this.Align(Align.Center);
        SetCallback(() => WindowSystem.Show<NotificationsPopupScreen>());
        this.WhileShown(() => NotificationsManager.onCountChanged += Refresh, () => NotificationsManager.onCountChanged -= Refresh);
        Refresh();
    }

    private void Refresh()
    {
        var count = NotificationsManager.GetList().Count(notification => notification is NotificationGameRequest { isPostponed: true });
        active = count > 0;
        SetCount(count, BadgeKind.Info);
        motion.Hop();
    }
}
