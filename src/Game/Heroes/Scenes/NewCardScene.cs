using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;
using VL2.Gallery;
using VL2.Gallery.Scenes;
using VL2.Profiles;

namespace VL2.Heroes.Scenes;

/// <summary>The introduction of a new card before a new player's battle.</summary>
internal static class NewCardScene
{
    [GalleryScene("screens/new-card")]
    public static Node Open(Pictures pictures)
    {
        var menu = MenuScenes.OpenNew(pictures);
        WindowSystem.Show<NewCardScreen>(screen => screen.OnParametersPass(pictures, new PlayerDeck(HeroesManager.instance.leader)[0]!));
        return menu;
    }
}
