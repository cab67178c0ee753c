using Stage.Drawing;
using Stage.Windows;
using VL2.Campaign;
using VL2.Films;
using VL2.Links;
using VL2.Managers;
using VL2.Matches;
using VL2.Menu;
using VL2.Online;
using VL2.Profiles;
using VL2.Tutorials;

namespace VL2.Starter;

/// <summary>
/// Starts the campaign's first battle directly after the splash screen, so that new players learn to play before they see any menu. This happens at
/// each start of the game until the player has won a battle or returned to the menu.
/// </summary>
public static class FirstBattle
{
    private const string LeftKey = "FirstStart.Fought";

    /// <summary>
    /// Whether the first battle starts now. It doesn't start for players who have followed a link or connect to another player's server, because they
    /// want to meet their friends first.
    /// </summary>
    public static bool isDue
        => ChosenServer.address == null && !DeepLinkManager.isWaiting && Onboarding.isNeeded && !hasWon && memory.Get(LeftKey) == 0
        && FirstStartManager.FindFirstMap() != null;

    private static BinDataRaw memory => SocialUtils.player.binDataRaw;

    /// <summary>Whether the player has won a match, offline or online.</summary>
    private static bool hasWon => FinishedMatches.instance.victories > 0 || !FinishedMatches.instance.mapVictories.isEmpty
        || SocialUtils.player.stat.total.GetVariantByType(VariantType.AllMatches).Get(StatisticItem.Victories) > 0;

    /// <param name="showMenu">Opens the main menu, which lies behind the campaign.</param>
    public static void Begin(Pictures pictures, Action showMenu)
    {
        var splash = WindowSystem.Find<SplashScreen>();
        splash?.isOverlay = true;
        showMenu();
        WindowSystem.WindowClosed += OnClosed;
        var (campaign, index) = FirstStartManager.FindFirstMap()!.Value;
        if (FirstStartManager.ShowCampaignMap()) CampaignManager.ShowLand(pictures, campaign);
        OpeningFilm.ShowNew(pictures,
            () => CampaignManager.StartMap(pictures, campaign, index, AIComplexity.Easy, FirstStartManager.GetHeroId()));
        if (WindowSystem.IsOpen<FullscreenVideoScreen>()) splash?.Hide();
    }

    private static void OnClosed(LayoutWindow closed)
    {
        if (closed is WaitingScreen) WindowSystem.Find<SplashScreen>()?.Hide(); // the battle now covers the splash screen
        if (closed is not CampaignScreen || WindowSystem.IsOpen<CampaignScreen>()) return;
        WindowSystem.WindowClosed -= OnClosed;
        if (WindowSystem.IsOpen<MainScreen>()) memory.Set(LeftKey, 1); // not if the whole game is being closed, because the menu then closes first
    }
}
