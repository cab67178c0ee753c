using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;
using VL2.Gallery.Scenes.Meadow;
using VL2.UI;

namespace VL2.Gallery.Scenes;

internal static class StartScenes
{
    [GalleryScene("screens/start")]
    public static Node Open(Pictures pictures)
    {
        WindowSystem.Show<StartScreen>();
        return MeadowScene.Open(pictures);
    }
}
