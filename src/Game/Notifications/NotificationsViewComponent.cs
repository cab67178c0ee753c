using Stage.Windows.Components;

namespace VL2.Notifications;

/// <summary>All that waits for an answer, the newest first. Where nothing does, it takes no room.</summary>
public sealed class NotificationsViewComponent : ListComponent
{
    private readonly int most;

    /// <param name="most">The most questions that are shown. The others come when these are answered.</param>
    public NotificationsViewComponent(int most = int.MaxValue)
    {
        this.most = most;
        template = () => new NotificationComponent { isInList = true };
        this.WhileShown(() => NotificationsManager.onCountChanged += UpdateData, () => NotificationsManager.onCountChanged -= UpdateData);
        UpdateData();
    }

    private void UpdateData()
    {
        NotificationAcceptable[] items = [.. NotificationsManager.GetList().Reverse().Take(most)];
        active = items.Length > 0;
        Fill<NotificationComponent>(items.Length, (row, index) => row.SetInfo(items[index]));
    }
}
