using Stage.Texts;
using VL2.Notifications;
using VL2.Profiles;
using VL2.UI.Popups;

namespace VL2.News;

/// <summary>Notifies the player once about each new version of the game. People with different versions may not be able to play together.</summary>
public sealed class NewVersionNotifier() : ProfileObserver<NewVersionNotifier>(CallbackEventType.VersionAvailableChanged)
{
    private const string ToldKey = "Version.Told";

    protected override void Refresh()
    {
        if (profile.versionAvailable is not { } newer || profile.binDataRaw.Get(ToldKey) >= newer.number) return;
        profile.binDataRaw.Set(ToldKey, newer.number);
        NotificationsManager.AddNew(new NotificationPicture("icon/new", "News|Version", newer)
        {
            more = () => WebLink.Follow(Localization.Get("Links|GAME")),
        });
    }
}
