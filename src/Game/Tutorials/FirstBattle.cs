using Stage.Drawing;
using Stage.Windows;
using VL2.Accounts;
using VL2.Matches;
using VL2.Online;
using VL2.Profiles;
using VL2.Starter;

namespace VL2.Tutorials;

/// <summary>
/// Whoever starts the game for the first time is in a battle before they have to understand any menu. It emerges from the splash, and the
/// menu waits behind it.
/// </summary>
public static class FirstBattle
{
    private const string BegunKey = "FirstStart.Begun";

    /// <summary>Whoever tests or measures something else goes straight to the menu.</summary>
    public static bool isWanted { get; set; } = true;

    public static bool isDue => mapId > 0 && memory.Get(BegunKey) == 0 && !OfflineManager.IsOfflineMode();

    /// <summary>Where newcomers fight until they have fought one battle to its end, also if they have left the first; 0 for all others.</summary>
    public static int mapId => isWanted && MapOrder.first != null ? FirstStartManager.GetFirstMapId() : 0;

    private static BinDataRaw memory => SocialUtils.player.binDataRaw;

    /// <param name="showMenu">To where the player comes after the battle, and also if there can't be any.</param>
    public static void Begin(Pictures pictures, Action showMenu)
    {
        memory.Set(BegunKey, 1);
        if (WindowSystem.Find<SplashScreen>() is { } splash) splash.isOverlay = true;
        showMenu();
        WindowSystem.WindowClosed += Uncover;
        WaitingScreen.Search(pictures, MatchWish.PrepareMatching());
        if (!WindowSystem.IsOpen<WaitingScreen>()) Uncover(); // there can't be a battle now
    }

    private static void Uncover(LayoutWindow closed)
    {
        if (closed is WaitingScreen) Uncover();
    }

    private static void Uncover()
    {
        WindowSystem.WindowClosed -= Uncover;
        WindowSystem.Find<SplashScreen>()?.Hide();
    }
}
