using Stage.Drawing;
using Stage.Scene;
using VL2.Gallery;
using VL2.Gallery.Scenes;
using VL2.ServerApi;

namespace VL2.Features.Scenes;

/// <summary>Parts of the game before and after they open.</summary>
internal static class FeatureScenes
{
    [GalleryScene("screens/feature/open")]
    public static Node ShowOpen(Pictures pictures)
    {
        var menu = MenuScenes.OpenMain(pictures);
        FeaturesManager.ShowUnlockedDescriptionInfo(FeaturesManager.GetInfo(FeatureId.Quests)!);
        return menu;
    }

    [GalleryScene("screens/feature/closed")]
    public static Node ShowClosed(Pictures pictures)
    {
        var menu = MenuScenes.OpenMain(pictures);
        FeaturesManager.ShowLockedInfo(FeaturesManager.GetInfo(FeatureId.Quests)!);
        return menu;
    }
}
