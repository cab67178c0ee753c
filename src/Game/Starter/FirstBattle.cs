using Stage.Drawing;
using Stage.Windows;
using VL2.Campaign;
using VL2.Links;
using VL2.Managers;
using VL2.Matches;
using VL2.Menu;
using VL2.Online;
using VL2.Profiles;
using VL2.Tutorials;

namespace VL2.Starter;

/// <summary>
/// Leads whoever starts the game for the first time into a battle before they have to understand any menu: the first of the campaign, which teaches
/// how to play. It emerges from the splash, and the menu waits behind it. Until it is won it begins again with each start, unless the player has
/// gone home from there.
/// </summary>
public static class FirstBattle
{
    private const string LeftKey = "FirstStart.Fought";

    /// <summary>Whether the first battle comes now. Whoever comes by a friend's link, or to their server, wants to meet them first.</summary>
    public static bool isDue
        => ChosenServer.address == null && !DeepLinkManager.isWaiting && Guidance.isNeeded && !hasWon && memory.Get(LeftKey) == 0
        && FirstStartManager.FindFirstMap() != null;

    private static BinDataRaw memory => SocialUtils.player.binDataRaw;

    /// <summary>Whether the player has won anywhere.</summary>
    private static bool hasWon => MatchesManager.instance.victories > 0 || !MatchesManager.instance.wonMaps.isEmpty
        || SocialUtils.player.stat.total.GetVariantByType(VariantType.AllMatches).Get(StatisticItem.Victories) > 0;

    /// <param name="showMenu">Shows the menu, which lies below the land to which the player comes after the battle.</param>
    public static void Begin(Pictures pictures, Action showMenu)
    {
        if (WindowSystem.Find<SplashScreen>() is { } splash) splash.isOverlay = true;
        showMenu();
        WindowSystem.WindowClosed += OnClosed;
        var (campaign, index) = FirstStartManager.FindFirstMap()!.Value;
        if (FirstStartManager.ShowCampaignMap()) CampaignManager.ShowLand(pictures, campaign);
        CampaignManager.StartMap(pictures, campaign, index, AIComplexity.Easy, FirstStartManager.GetHeroId());
    }

    private static void OnClosed(LayoutWindow closed)
    {
        if (closed is WaitingScreen) WindowSystem.Find<SplashScreen>()?.Hide(); // the battle covers it
        if (closed is not CampaignScreen || WindowSystem.IsOpen<CampaignScreen>()) return;
        WindowSystem.WindowClosed -= OnClosed;
        if (WindowSystem.IsOpen<MainScreen>()) memory.Set(LeftKey, 1); // when the program ends, the menu has gone first
    }
}
