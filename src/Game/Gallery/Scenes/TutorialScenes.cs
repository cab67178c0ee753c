using KX;
using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Database.Managers;
using VL2.Matches;
using VL2.ServerApi;
using VL2.Shop.Scenes;
using VL2.Tutorials;
using VL2.UI;

namespace VL2.Gallery.Scenes;

/// <summary>What tutorials lay over other screens.</summary>
internal static class TutorialScenes
{
    [GalleryScene("screens/tutorial/highlight")]
    public static Node Highlight(Pictures pictures)
    {
        var land = MapScenes.OpenList(pictures);
        var card = WindowSystem.Current!.Get<MapCard>()!;
        WindowSystem.Show<TutorialHighlightScreen>(screen => screen.OnParametersPass(card));
        return land;
    }

    [GalleryScene("screens/tutorial/click")]
    public static Node WaitForClick(Pictures pictures)
    {
        var map = WindowSystem.Show<MapScreen>(screen => screen.OnParametersPass(pictures, MapScenes.Find("two-fords")))!;
        var play = (ButtonComponent)map.GetNavigationDefault()!;
        WindowSystem.Show<TutorialWaitForClickScreen>(screen => screen.OnParametersPass(play, 0));
        return new Land();
    }

    /// <summary>The hero of a new player can have their second level.</summary>
    [GalleryScene("screens/tutorial/growth")]
    public static Node Growth(Pictures pictures)
    {
        var land = MenuScenes.OpenNew(pictures);
        Coroutines.RunNextFrame(() => MenuLessons.Lead(DatabaseManager.GetFilteredFirst<MenuLessonInfo>()!));
        return land;
    }

    [GalleryScene("screens/tutorial/shop-closed")]
    public static void BeforeShopLock() => WindowSystem.Show<BeforeCampaignShopLockScreen>();

    [GalleryScene("screens/tutorial/shop-open")]
    public static Node AfterShopLock(Pictures pictures)
    {
        var land = StallScenes.Open(pictures);
        HomeScreen.current!.Open(FeatureId.Shop);
        return land;
    }
}
