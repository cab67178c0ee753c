using Stage.Windows.Components;

namespace VL2.Notifications;

/// <summary>
/// The list of unanswered questions. When it opens, the newest question is at the top. After that, each question keeps its position, so that the
/// player doesn't answer a different one by mistake.
/// </summary>
public sealed class NotificationsViewComponent : ListComponent
{
    private readonly int most;
    private readonly List<NotificationAcceptable?> places = [];

    /// <param name="most">The greatest number of questions to show. Further questions appear when these are answered.</param>
    public NotificationsViewComponent(int most = int.MaxValue)
    {
        this.most = most;
        template = () => new NotificationComponent { isInList = true };
        this.WhileShown(() => NotificationsManager.onCountChanged += UpdateData, () => NotificationsManager.onCountChanged -= UpdateData);
        UpdateData();
    }

    private void UpdateData()
    {
        var open = NotificationsManager.GetList();
        for (var i = 0; i < places.Count; i++)
            if (!open.Contains(places[i])) places[i] = null;
        foreach (var notification in open.Reverse().Except(places).ToArray())
        {
            if (places.IndexOf(null) is >= 0 and var free) places[free] = notification;
            else if (places.Count < most) places.Add(notification);
        }
        active = places.Count > 0;
        Fill<NotificationComponent>(places.Count, (row, index) => row.SetInfo(places[index]));
    }
}
