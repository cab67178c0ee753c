/*
 * Opens a screen in the state a tutorial expects and then lays the tutorial over it. Most methods
 * let another scene class open the screen and return its node as the background. The lessons of
 * the menu go through Lead, which starts a given step one frame later, while the other tutorial
 * screens are shown directly with the control they refer to. In each case the underlying screen
 * has to be opened first, because the tutorial needs something to point at.
 */
using KX;
using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Database.Managers;
using VL2.Features.Scenes;
using VL2.Heroes.Scenes;
using VL2.MapEditor.Scenes;
using VL2.Matches;
using VL2.ServerApi;
using VL2.Shop.Scenes;
using VL2.Tutorials;
using VL2.UI;

namespace VL2.Gallery.Scenes;

/// <summary>Tutorials over other screens.</summary>
internal static class TutorialScenes
{
    [GalleryScene("screens/tutorial/highlight")]
    public static Node Highlight(Pictures pictures)
    {
        var land = MapScenes.OpenList(pictures);
        // The card is taken from the current window, so this works only after OpenList has opened
        // the list of maps.
        var card = WindowSystem.Current!.Get<MapCard>()!;
        WindowSystem.Show<TutorialHighlightScreen>(screen => screen.OnParametersPass(card));
        return land;
    }

    [GalleryScene("screens/tutorial/click")]
    public static Node WaitForClick(Pictures pictures)
    {
        var map = WindowSystem.Show<MapScreen>(screen => screen.OnParametersPass(pictures, MapScenes.Find("two-fords")))!;
        // The control that the map screen offers as its navigation default has to be a button, or
        // the cast throws.
        var play = (ButtonComponent)map.GetNavigationDefault()!;
        WindowSystem.Show<TutorialWaitForClickScreen>(screen => screen.OnParametersPass(play, 0));
        return new SceneBackground();
    }

    /// <summary>A hand points at the button that opens the page of a hero, who can be upgraded there.</summary>
    [GalleryScene("screens/tutorial/growth")]
    public static Node Growth(Pictures pictures)
    {
        var land = MenuScenes.OpenNew(pictures);
        Lead("Growth", step: 0);
        return land;
    }

    /// <summary>The hand points at the upgrade button.</summary>
    [GalleryScene("screens/tutorial/growth/pay")]
    public static Node Grow(Pictures pictures)
    {
        var land = HeroPageScenes.OpenYoung(pictures);
        Lead("Growth", step: 1);
        return land;
    }

    /// <summary>A hand points at the button of the market.</summary>
    [GalleryScene("screens/tutorial/market")]
    public static Node Market(Pictures pictures)
    {
        var land = MenuScenes.OpenMain(pictures);
        Lead("Market", step: 0);
        return land;
    }

    /// <summary>
    /// Step 1 of the lesson whose step 0 is shown over the menu by Market; here the shop itself is
    /// the background.
    /// </summary>
    [GalleryScene("screens/tutorial/market/look")]
    public static Node LookAtMarket(Pictures pictures) => OpenMarket(pictures, step: 1);

    [GalleryScene("screens/tutorial/market/free")]
    public static Node TakeAtMarket(Pictures pictures) => OpenMarket(pictures, step: 2);

    /// <summary>A hand points at the button for water in the map editor.</summary>
    [GalleryScene("screens/tutorial/land")]
    public static Node DrawWater(Pictures pictures)
    {
        var land = EditorScenes.Open(pictures);
        Lead("FirstLand", step: 0);
        return land;
    }

    [GalleryScene("screens/tutorial/shop-closed")]
    public static void BeforeShopLock()
    {
        // The feature is closed before the screen is shown, so that the screen finds the shop
        // locked.
        FeatureScenes.Close(FeatureId.Shop);
        WindowSystem.Show<BeforeCampaignShopLockScreen>();
    }

    [GalleryScene("screens/tutorial/shop-open")]
    public static Node AfterShopLock(Pictures pictures)
    {
        var land = ShopScenes.Open(pictures);
        // Relies on ShopScenes.Open having left a current home screen, on which the shop is then
        // opened as a feature.
        HomeScreen.current!.Open(FeatureId.Shop);
        return land;
    }

    private static Node OpenMarket(Pictures pictures, int step)
    {
        var land = ShopScenes.Open(pictures);
        Lead("Market", step);
        return land;
    }

    /// <summary>
    /// Finds the lesson by its memory, which must equal the given text exactly. Waiting for the
    /// next frame lets the calling method finish and return its node before the lesson looks for
    /// its target on the screen.
    /// </summary>
    private static void Lead(string lesson, int step)
        => Coroutines.RunNextFrame(() => MenuLessons.Lead(DatabaseManager.GetFilteredFirst<MenuLessonInfo>(info => info.memory == lesson)!, step));
}
