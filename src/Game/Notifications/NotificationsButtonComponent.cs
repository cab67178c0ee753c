using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;

namespace VL2.Notifications;

/// <summary>
/// Counts invitations that the player has put aside, and leads to them. As long as there are none, nobody sees it. People who want to be friends are
/// counted at the door to the page of friends.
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
        var count = NotificationsManager.GetList().Count(question => question is NotificationGameRequest { isPutAside: true });
        active = count > 0;
        SetCount(count);
        motion.Hop();
    }
}
