using System.Collections;
using VL2.Managers;
using VL2.Managers.Multiplayer;
using VL2.Online;
using VL2.ServerApi;

namespace VL2.Notifications;

/// <summary>Shows the player once what whoever runs their server says to all.</summary>
public sealed class Announcements : BaseManager<Announcements>
{
    /// <summary>
    /// The number of the last announcement that was shown. The server says it anew on each line, also after the game has begun anew.
    /// </summary>
    private static long shown;

    public override void OnCreate() => LineManager.instance.server.Hear<NotifySystemTO>(MessageName.OnNotifyBase, Hear);

    /// <summary>Forgets that the server was about to close, now that it has let the player in. If it closes later, it says so once more.</summary>
    public override IEnumerator InitializeAfterAuth(Action? callback)
    {
        if (!OfflineManager.IsOfflineMode()) AnnouncedMaintenance.Forget();
        return base.InitializeAfterAuth(callback);
    }

    private static void Hear(NotifySystemTO news)
    {
        if (news.closesIn is not { } closesIn) AnnouncedMaintenance.Forget();
        else AnnouncedMaintenance.Remember(new()
        {
            maintenanceTime = long.Max(0, news.opensIn - closesIn), messages = news.texts, maintenanceMessage = news.texts?.Values.FirstOrDefault(),
        }, closesIn);
        if (news.id == shown) return;
        shown = news.id;
        NotificationsManager.AddNew(new NotificationSystem(news));
    }
}
