using KX;
using Stage.Drawing;
using Stage.Scene;
using VL2.Gallery;
using VL2.Gallery.Scenes;
using VL2.Profiles;
using VL2.ServerApi;
using VL2.UI;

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

    /// <summary>The player wants to see a new part of the game later, and learns where it lies.</summary>
    [GalleryScene("screens/feature/later")]
    public static Node PointOut(Pictures pictures)
    {
        var menu = MenuScenes.OpenMain(pictures);
        Coroutines.RunNextFrame(() => HomeScreen.current!.PointOut(FeatureId.Quests));
        return menu;
    }

    [GalleryScene("screens/feature/closed")]
    public static Node ShowClosed(Pictures pictures)
    {
        var menu = MenuScenes.OpenMain(pictures);
        Close(FeatureId.Quests);
        FeaturesManager.ShowLockedInfo(FeaturesManager.GetInfo(FeatureId.Quests)!);
        return menu;
    }

    /// <summary>Closes a part of the game for some more battles.</summary>
    internal static void Close(FeatureId feature)
        => SocialUtils.player.features.SetData(0, [new() { clientId = (int)feature, matchesLeft = 3 }]);
}
