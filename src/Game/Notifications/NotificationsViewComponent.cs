using Stage.Windows.Components;

namespace VL2.Notifications;

/// <summary>
/// All that waits for an answer, the newest first. Where nothing does, it takes no room. Each question stays where the player has seen it, so that a
/// press never answers another one: the place of one that is over is empty until something new comes.
/// </summary>
public sealed class NotificationsViewComponent : ListComponent
{
    private readonly int most;
    private readonly List<NotificationAcceptable?> places = [];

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
