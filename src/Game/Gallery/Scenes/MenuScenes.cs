using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;
using VL2.Menu;

namespace VL2.Gallery.Scenes;

/// <summary>The player's home.</summary>
internal static class MenuScenes
{
    [GalleryScene("screens/main")]
    public static Node OpenMain(Pictures pictures)
    {
        AccountScenes.SignIn();
        WindowSystem.Show<MainScreen>(screen => screen.OnParametersPass(pictures));
        return new Land();
    }
}
