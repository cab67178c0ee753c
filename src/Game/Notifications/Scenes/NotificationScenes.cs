/*
 * Builds gallery scenes that show notifications over the main menu, a battle result, the friends
 * page and a running match. A scene method opens the screen beneath and returns its node, while
 * the notification is shown separately through NotificationScreen. ShowAtHome and AskForAnother
 * delay it by a second with a coroutine, and Disturb shows it from the match's callback. The list
 * and battle menu scenes call Fill first, which replaces what NotificationsManager holds with
 * three postponed invitations.
 */
using KX;
using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;
using VL2.Gallery;
using VL2.Gallery.Scenes;
using VL2.Gallery.Scenes.Battle;
using VL2.People;

namespace VL2.Notifications.Scenes;

/// <summary>Notifications on different screens.</summary>
[GalleryMoment(2.5f)]
internal static class NotificationScenes
{
    /// <summary>
    /// Shares the user id 1001 with the invitation that CreateInvitation makes for id 1, though
    /// avatar and border differ (3 and 2 here, 2 and 1 there).
    /// </summary>
    private static readonly SenderInfo wanda = new(1001, "Wanda", 3, 2);

    [GalleryScene("screens/notifications/invitation")]
    public static Node Invite(Pictures pictures) => ShowAtHome(pictures, CreateInvitation(1, "Wanda", 12));

    [GalleryScene("screens/notifications/answer")]
    public static Node Answer(Pictures pictures) => ShowAtHome(pictures, new NotificationText(wanda, "Notifications|Fighting"));

    /// <summary>An announcement from the operators of the server.</summary>
    [GalleryScene("screens/notifications/announcement")]
    public static Node Announce(Pictures pictures) => ShowAtHome(pictures, new NotificationSystem(new()
    {
        texts = new()
        {
            ["en"] = "The server gets a new roof tonight. Finish your battle before that, and sleep well.",
            ["ru"] = "Сегодня вечером у сервера меняют крышу. Закончи бой до этого, и спокойной ночи.",
        },
        closesIn = 1500,
        opensIn = 8700,
    }));

    /// <summary>A player from the last match wants a rematch.</summary>
    [GalleryScene("screens/notifications/again")]
    public static Node AskForAnother(Pictures pictures)
    {
        var land = ResultScenes.WinOnAServer(pictures);
        // Runs after the method has returned, so the result screen is already there when the
        // rematch request appears over it.
        Coroutines.RunWaitSeconds(() => Show(new NotificationRematch(wanda)), 1);
        return land;
    }

    /// <summary>An invitation on another page, where it covers the middle of the header.</summary>
    [GalleryScene("screens/notifications/page")]
    public static Node InviteElsewhere(Pictures pictures)
    {
        var land = ShowAtHome(pictures, CreateInvitation(1, "Wanda", 12));
        // Opens at once, while the invitation from ShowAtHome waits a second, so the invitation
        // comes up over the friends page and not beneath it.
        WindowSystem.Show<FriendsScreen>();
        return land;
    }

    [GalleryScene("screens/notifications/list")]
    public static Node ShowAll(Pictures pictures)
    {
        var land = MenuScenes.OpenMain(pictures);
        // Must come before the popup opens, so that the three invitations are in the list by then.
        Fill();
        WindowSystem.Show<NotificationsPopupScreen>();
        return land;
    }

    /// <summary>A notification during a battle, where it can't be pressed.</summary>
    [GalleryScene("screens/notifications/battle")]
    public static Node Disturb(Pictures pictures)
        => new MatchWithoutCountdown(pictures, MatchScenes.Prepare(), _ => Show(CreateInvitation(1, "Old Tom", 20), isInBattle: true));

    [GalleryScene("screens/notifications/battle-menu")]
    public static Node OpenMenu(Pictures pictures)
    {
        Fill();
        // Needs the HUD to exist when the match runs this callback: the exclamation mark only
        // silences the compiler and checks nothing at run time.
        return new MatchWithoutCountdown(pictures, MatchScenes.Prepare(), gameplay => gameplay.hud!.OnBackAction());
    }

    private static void Fill()
    {
        // The manager's list outlives a scene, so without this, opening a second scene would add
        // three more invitations to the earlier ones.
        NotificationsManager.Remove(_ => true);
        // Yields ids 1, 2 and 3 with lifetimes of 10, 20 and 30; only the second, from Old Tom,
        // has watches set.
        for (var i = 0; i < 3; i++)
            NotificationsManager.AddNew(CreateInvitation(i + 1, new[] { "Wanda", "Old Tom", "Mighty Hedgehog" }[i], 10 * (i + 1), watches: i == 1));
        foreach (var notification in NotificationsManager.GetList()) NotificationsManager.Postpone(notification);
    }

    private static Node ShowAtHome(Pictures pictures, NotificationBase notification)
    {
        var land = MenuScenes.OpenMain(pictures);
        Coroutines.RunWaitSeconds(() => Show(notification), 1);
        return land;
    }

    private static void Show(NotificationBase notification, bool isInBattle = false)
        => WindowSystem.Show<NotificationScreen>(screen => screen.OnParametersPass(notification, isInBattle));

    /// <summary>
    /// Derives the sender from the id: 2 gives sender 1002 with avatar 3 and border 2. The
    /// parameter timeLeft sets only the notification's lifetime; the request's own timeLeft stays
    /// 30,000.
    /// </summary>
    private static NotificationGameRequest CreateInvitation(int id, string name, float timeLeft, bool watches = false)
        => new(new() { id = id, senderId = 1000 + id, senderName = name, senderAvatar = id + 1, senderBorder = id, timeLeft = 30_000 },
            watches)
        { lifetime = timeLeft };
}
