using KX;
using Stage.Drawing;
using Stage.Scene;
using VL2.Gallery;
using VL2.Gallery.Scenes;
using VL2.Profiles;
using VL2.ServerApi;
using VL2.UI;

namespace VL2.Features.Scenes;

/// <summary>The introduction of a feature, and the notice for a locked one.</summary>
internal static class FeatureScenes
{
    [GalleryScene("screens/feature/open")]
    public static Node ShowOpen(Pictures pictures)
    {
        var menu = MenuScenes.OpenMain(pictures);
        FeaturesManager.ShowUnlockedDescriptionInfo(FeaturesManager.GetInfo(FeatureId.Quests)!);
        return menu;
    }

    /// <summary>The introduction of a feature with what the player could have taken there before.</summary>
    [GalleryScene("screens/feature/gift")]
    public static Node ShowGift(Pictures pictures)
    {
        var menu = MenuScenes.OpenMain(pictures);
        SocialUtils.player.availablePlacement =
        [
            new()
            {
                name = $"{GiftOccasions.Feature}{(int)FeatureId.Shop}", countRemaining = 1,
                cargoes = [GiftKinds.Make(Currency.Gold, 90), GiftKinds.Make(GiftType.Card, 0, 6), GiftKinds.Make(GiftType.Soul, 0, 8)],
            },
        ];
        FeaturesManager.ShowUnlockedDescriptionInfo(FeaturesManager.GetInfo(FeatureId.Shop)!);
        return menu;
    }

    /// <summary>The player has chosen to see a new feature later, so its button is highlighted.</summary>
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

    /// <summary>Locks all features. The given one can be unlocked with 3 more matches.</summary>
    internal static void Close(FeatureId feature)
        => SocialUtils.player.features.SetData(0, [new() { clientId = (int)feature, matchesLeft = 3 }]);
}
