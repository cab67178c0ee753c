using System.Collections;
using VL2.Managers;
using VL2.Managers.Multiplayer;
using VL2.Online;
using VL2.ServerApi;

namespace VL2.Notifications;

/// <summary>Shows announcements from the operators of the server, each once.</summary>
public sealed class ServerAnnouncements : BaseManager<ServerAnnouncements>
{
    /// <summary>
    /// The id of the last announcement that was shown. The server repeats an announcement after each connection, but the player should see it only
    /// once. The field is static, so that it survives a restart of the game within the same process.
    /// </summary>
    private static long shown;

    public override void OnCreate() => MatchConnectionManager.instance.server.Subscribe<NotifySystemTO>(MessageName.OnNotifyBase, Handle);

    /// <summary>
    /// Forgets an announced maintenance when the player has signed in at the start of the game. If it is still planned, the server announces it
    /// again.
    /// </summary>
    public override IEnumerator InitializeAfterAuth(Action? callback)
    {
        if (!OfflineManager.IsOfflineMode()) AnnouncedMaintenance.Forget();
        return base.InitializeAfterAuth(callback);
    }

    private static void Handle(NotifySystemTO news)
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
