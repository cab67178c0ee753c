using Stage.Windows;
using VL2.UI;

namespace VL2.Gallery.Scenes;

internal static class StartScenes
{
    [GalleryScene("screens/start")]
    public static void Open() => WindowSystem.Show<StartScreen>();
}
