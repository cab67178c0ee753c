using VL2.Notifications;
using VL2.Profiles;

namespace VL2.Shop.Boons;

/// <summary>Says once, when the player has a moment, that premium has ended. The server's answer to that end comes only after a match.</summary>
public sealed class PremiumEnd() : FollowingManager<PremiumEnd>(CallbackEventType.PremiumChanged, CallbackEventType.BinDataChanged)
{
    private const string Key = "Premium.Running";

    protected override void Refresh()
    {
        var (isRunning, wasRunning) = (profile.premium.IsActive(), profile.binDataRaw.Get(Key) != 0);
        if (isRunning == wasRunning) return;
        profile.binDataRaw.Set(Key, isRunning ? 1 : 0);
        if (wasRunning)
            NotificationsManager.AddNew(new NotificationPicture(new PremiumBoon().figure, "Premium|Ended")
            {
                more = () => BoonScreen.Open(new PremiumBoon()),
            });
    }
}
