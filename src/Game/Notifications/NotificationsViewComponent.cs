using Stage.Windows.Components;

namespace VL2.Notifications;

/// <summary>
/// The list of unanswered questions, the newest first. Each one keeps its position, so that a press never answers another one by mistake. The place
/// of an answered question stays empty until a new one arrives.
/// </summary>
public sealed class NotificationsViewComponent : ListComponent
{
    private readonly int most;
    private readonly List<NotificationAcceptable?> places = [];

    /// <param name="most">The most questions to show. The others follow when these are answered.</param>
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
        foreach (var question in open.Reverse().Except(places).ToArray())
        {
            if (places.IndexOf(null) is >= 0 and var free) places[free] = question;
            else if (places.Count < most) places.Add(question);
        }
        active = places.Count > 0;
        Fill<NotificationComponent>(places.Count, (row, index) => row.SetInfo(places[index]));
    }
}
