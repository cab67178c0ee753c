/*
 * Opens the wardrobe and the announcement of new looks for the gallery, each with a signed-in
 * player. The wardrobe scenes go through Open, which fills the shop, shows the screen for one type
 * of look and can press one of the looks; they return a background. The announcement scenes go
 * through Tell, which builds a look from the signed-in player's hero and returns nothing.
 */
using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;
using VL2.Gallery;
using VL2.Gallery.Scenes;
using VL2.Profiles;
using VL2.Shop.Scenes;

namespace VL2.Heroes.Scenes;

/// <summary>The wardrobe, and the announcement of new looks.</summary>
internal static class WardrobeScenes
{
    /// <summary>
    /// Hero ids, passed to the wardrobe screen and to GetHeroItem.
    /// </summary>
    private const int Marshal = 1, Icewright = 2;

    [GalleryScene("screens/wardrobe")]
    public static Node Open(Pictures pictures) => Open(pictures, SkinsType.Heroes);

    /// <summary>A look that is sold at the market.</summary>
    [GalleryScene("screens/wardrobe/missing")]
    public static Node OpenMissing(Pictures pictures) => Open(pictures, SkinsType.Heroes, pressed: 3);

    /// <summary>The uniforms, with some puzzle pieces of a new one.</summary>
    [GalleryScene("screens/wardrobe/soldiers")]
    public static Node OpenSoldiers(Pictures pictures) => Open(pictures, SkinsType.Units, pressed: 1);

    [GalleryScene("screens/wardrobe/houses")]
    public static Node OpenHouses(Pictures pictures) => Open(pictures, SkinsType.Buildings, pressed: 1);

    /// <summary>The announcement of a hero's new look that also appears in battles.</summary>
    [GalleryScene("screens/new-look")]
    public static void OpenNew() => Tell(Marshal, SkinsType.Heroes, look: 3);

    [GalleryScene("screens/new-look/soldiers")]
    public static void OpenNewSoldiers() => Tell(Icewright, SkinsType.Units);

    [GalleryScene("screens/new-look/houses")]
    public static void OpenNewHouses() => Tell(Icewright, SkinsType.Buildings);

    private static Node Open(Pictures pictures, SkinsType type, int pressed = 0)
    {
        ShopScenes.Fill(AdvancedPlayer.SignIn());
        var screen = WindowSystem.Show<SkinsChooserScreen>(screen => screen.OnParametersPass(pictures, Marshal, type))!;
        // The click runs the item's callback, so the page selects the look as it does for a
        // player. With 0 nothing is pressed, and the look that the hero wears stays selected.
        if (pressed > 0) screen.FindInChildren<SkinItemComponent>(item => item.skin!.index == pressed)!.OnClick();
        return new SceneBackground();
    }

    private static void Tell(int hero, SkinsType type, int look = 1)
    {
        var player = AdvancedPlayer.SignIn();
        WindowSystem.Show<SkinUnlockedScreen>(screen => screen.OnParametersPass(new ProfileSkin(player.GetHeroItem(hero)!, type, look)));
    }
}
