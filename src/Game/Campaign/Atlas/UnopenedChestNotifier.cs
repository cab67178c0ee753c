using VL2.Notifications;
using VL2.Profiles;
using VL2.Rewards;
using VL2.UI;

namespace VL2.Campaign;

/// <summary>Tells the player once that an unopened chest waits in the main menu, because the land of the campaign doesn't show it.</summary>
internal static class UnopenedChestNotifier
{
    private const string ToldKey = "Chests.Told";

    public static void NotifyIfNew()
    {
        var player = SocialUtils.player;
        if (player.cargoes is not [var first, ..] || player.binDataRaw.Get(ToldKey) != 0) return;
        player.binDataRaw.Set(ToldKey, 1);
        var chest = GameResourcesManager.Get(first);
        NotificationsManager.AddNew(new NotificationPicture(chest.GetIcon(), "Campaign|ChestAtHome", chest.GetTitle())
        {
            isUrgent = true, more = () => HomeScreen.current?.Open(HomeScreen.Play),
        });
    }
}
